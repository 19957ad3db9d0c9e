/** As wide as `rpx` beside text of the usual size, and growing with it. */
export const labelColumn = (rpx: number) => `${rpx / 28}em`
