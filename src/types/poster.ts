/** A picture that the app draws. The first view lies on top; sizes are design pixels. */
export interface posterContext {
  box: { width: number; height: number; backgroundColor?: string }
  view: posterView[]
}

/** What is fetched to be filled. `_ok` is false, and box and views are missing, when there was nothing to be had. */
export type posterTemplate = Partial<posterContext> & { _ok?: boolean }

export interface posterView {
  /** The caller's values are laid in by this name. */
  name: string
  id: string
  config: posterViewConfig
}

export interface posterViewConfig {
  applyType: 'text' | 'image'
  x: number
  y: number
  width: number
  height: number
  borderRadius?: number
  img?: string
  /** Chooses the stand-by picture. "background" is what the others lie on. */
  imageType?: 'face' | 'qrcode' | 'default' | 'background'
  text?: string
  color?: string
  backgroundColor?: string
  fontSize?: number
  lineHeight?: number
  textAlign?: 'left' | 'center' | 'right'
  /** 2 when absent. */
  maxRow?: number
  /** Top, right, bottom, left. */
  padding?: [number, number, number, number]
  beforeText?: string
  afterText?: string
  [field: string]: unknown
}

/** Values by view name. A function is given the view and answers its text. */
export type posterOption = Record<string, string | number | null | undefined | ((view: posterView) => string | number)>
