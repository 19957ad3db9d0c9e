/** An icon button of a designed title bar. */
export interface TitleMenuItem {
  img?: string
  text?: string
  /** A link record as JSON text. */
  linkPath?: string
}
