/** What every keyboard hands on to its keys. An empty value keeps the panel's own look. */
export interface KeyPanelProps {
  /** The decimal point is in use. */
  isDecimal?: boolean
  /** The confirm button does nothing. */
  disabled?: boolean
  /** What it began isn't over. */
  loading?: boolean
  buttonText?: string
  buttonBackground?: string
  buttonColor?: string
  /** Type size in rpx. */
  buttonSize?: number | string
  buttonFontBold?: boolean
  backgroundColor?: string
  /** Of the text on the keys. */
  color?: string
  keyBackground?: string
}
