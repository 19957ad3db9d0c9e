/** Lengths are in design pixels. */
export const couponItemDefaultConfig = {
  /** Of the value's column, at whose end the notches are. */
  discountWidth: 86,
  /** Of the notches. */
  desRadius: 6,
  boxBgColor: '#fff',
  discountFontColor: '#f23456',
  textFontColor: '#333',
  boxRadius: 6,
  getButtonShow: true,
  getButtonWidth: 60,
  getButtonHeight: 32,
  getButtonFontSize: 12,
  getButtonText: '领取',
  getButtonRadius: 999,
  getButtonColor: '#fff',
  getButtonBgColor: '#f23456',
  getButtonBorderColor: '#000',
  getButtonBorderWidth: 0,
  getButtonBorderStyle: 'dashed',
  useButtonShow: true,
  useButtonWidth: 64,
  useButtonHeight: 32,
  useButtonFontSize: 12,
  useButtonText: '使用',
  useButtonRadius: 999,
  useButtonColor: '#EC4443',
  useButtonBgColor: '#FFF6F6',
  useButtonBorderColor: '#000',
  useButtonBorderWidth: 0,
  useButtonBorderStyle: 'dashed',
  titleShow: true,
  descShow: true,
  validTime: true,
}

export type CouponItemConfig = typeof couponItemDefaultConfig
