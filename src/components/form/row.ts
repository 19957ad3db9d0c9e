/** What every cell of a form takes, for its row. */
export interface RowProps {
  label?: string
  /** Small, after the label. */
  subLabel?: string
  helpLabel?: string
  /** The help stands behind a mark instead of under the label. */
  helpButtonShow?: boolean
  /** In rpx, in place of the group's; "auto" leaves the label all that the field doesn't need. */
  labelWidth?: number | string
  disabled?: boolean
  /** The field in `useForm`, by which a check finds the cell. */
  name?: string
}

export const rowOf = ({ label, subLabel, helpLabel, helpButtonShow, labelWidth, disabled, name }: RowProps) => ({
  label,
  subLabel,
  helpLabel,
  helpButtonShow,
  labelWidth,
  disabled,
  name,
})
