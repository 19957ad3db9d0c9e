import { isEmpty } from '@/libs/utils'
import { alipay } from './alipay'
import { cardByCode, signedCard } from './card'
import { link } from './link'
import type { PayWay } from './way'
import { wechat } from './wechat'

/** By the codes that the platform offers them under. */
export const payWays: Record<number, PayWay> = {
  1: { icon: 'see' },
  2: {
    icon: 'balance',
    // A balance that the platform doesn't tell is left to it.
    fault: ({ usableAmount, payAmount }) =>
      !isEmpty(usableAmount) && Number(usableAmount) < Number(payAmount) && '余额不足',
  },
  3: wechat('wx', 'packageValue'),
  4: { icon: 'cash', next: 'packOrder/cashierDesk/cashierQRcode/index' },
  5: wechat('join', 'package'),
  7: alipay,
  8: cardByCode,
  12: wechat('wx', 'package', true),
  14: { icon: 'digital', fault: () => 'APP内暂不支持数字人民币' },
  17: link('wx'),
  18: link('alipay'),
  19: signedCard,
  48: {},
}
