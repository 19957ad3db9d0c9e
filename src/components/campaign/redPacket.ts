import { countNumber_mul, countNumber_sub } from '@/libs/utils/decimal'
import { labelled } from '@/libs/utils/labelled'
import { isSum, sumText, unknownSum } from '@/libs/utils/sumText'
import { textOf } from '@/libs/utils/values'
import type { storeActivity } from '@/types/campaign'
import type { Campaign } from './campaign'

interface Kind {
  /** On posters. */
  name: string
  title: string
  badge?: { text: string; color: string }
}

/** By `activityItemType`. */
export const redPacketKinds: Record<number, Kind> = {
  1: { name: '新客红包', title: '新客专属，谢谢惠顾', badge: { text: '新客', color: 'var(--color-error)' } },
  2: { name: '普通红包', title: '阳光普照，雨露均沾' },
  3: { name: '拼运气红包', title: '承蒙厚爱，红包送来', badge: { text: '拼', color: 'var(--color-warning)' } },
}

/** Each customer's share of one sum is a matter of luck. */
export const isByLuck = ({ activityItemType }: storeActivity) => Number(activityItemType) === 3

export const totalOf = (row: storeActivity) => (isByLuck(row) ? row.amount : countNumber_mul(row.amount, row.quantity))

/** What was claimed of how much, to the cent. */
export function claimsOf(row: storeActivity) {
  const { quantity, surplusAmount } = row
  const total = totalOf(row)
  const claimed = isSum(surplusAmount) ? countNumber_sub(total, surplusAmount) : undefined
  return {
    count: `${claimedCount(row) ?? unknownSum}/${quantity ?? unknownSum}`,
    amount: `${sumText(claimed, '')}/${sumText(total, '')}`,
  }
}

const claimedCount = ({ quantity, surplusQuantity }: storeActivity) =>
  isSum(quantity) && isSum(surplusQuantity) ? Number(quantity) - Number(surplusQuantity) : undefined

/** Money for customers to spend at the store. */
export const redPacket: Campaign = {
  name: 'consume-red-packet',
  title: '消费红包',
  type: 5,
  services: {
    item: 'getRedPacketItem',
    create: 'createRedPacket',
    members: 'mall-portal-api/api/member/store/activity/listRedPacketMember',
  },
  menu: { name: '消费红包', bgColor: '#FFF5F8' },
  createText: '创建红包',
  statistics: row => ({
    总金额: sumText(totalOf(row), ''),
    领取: claimedCount(row),
    红包数: row.quantity,
    新客人数: row.newUvCount,
  }),
  badge: ({ activityItemType }) => redPacketKinds[Number(activityItemType)]?.badge,
  isPeriodCopied: false,
  card: ({ activityTitle, shareCover }) => ({ title: `消费红包 ${textOf(activityTitle)}`, picture: shareCover }),
  posters: { merchant: 21, customer: 22, cover: 23 },
  isPosterAnonymous: true,
  posterViews: row => ({
    type: (redPacketKinds[Number(row.activityItemType)] ?? redPacketKinds[3])?.name,
    price: sumText(row.amount),
    activityTitle: row.activityTitle,
    receiveDesc: isByLuck(row) ? labelled('一共', row.surplusQuantity, '个红包') : '每人可领',
    activityCover: row.activityCover,
  }),
  shareTexts({ activityItemType, quantity, amount }, { nickName }) {
    const shop = labelled('', nickName, '的店') || '本店'
    const texts: Record<number, string[]> = {
      1: [
        '各位新手注意了！一大波红包来袭，手慢无！',
        '悄悄对你说，我把对你的心意偷偷塞进红包里，要不要随你',
        'biubiubiu~有人向你发射了红包，还不速来领取',
        `红包见面礼，请收好！来${shop}消费即可抵扣`,
        `叮咚！新朋友，你有一个专属红包待领取！来${shop}消费即可抵扣`,
      ],
      2: [
        `${shop}送来红包，祝您天天好心情！进来可领，到店抵扣。`,
        `真香！${shop}撒红包${labelled('，限量', quantity, '个')}，人人可领！速来`,
        labelled('', amount, `元普通消费红包，${amount}元等你来拿，店里消费可抵扣哦，红包数量有限，赶紧点击领取吧！！`),
        '人间四季又一轮，有人依旧在原地爱你，有人拿着红包在等你，快来领~~',
      ],
      3: [
        `太香了，${shop}撒现金，居然是这么大的红包！看看你能领多少！`,
        labelled('', amount, `元拼手气消费红包，${amount}元红包等你来瓜分，店里消费可抵扣，数量有限，赶紧来领取吧！`),
        '听说可爱的人，运气超好！点进来！说不定手气王就是你！',
        '好家伙！这个红包真给力！看看你是不是手气王！',
      ],
    }
    return texts[Number(activityItemType)] ?? []
  },
}
