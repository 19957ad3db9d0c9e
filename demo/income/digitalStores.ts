import { daysAgo } from '../clock'
import { photo } from '../pictures/photo'
import type { MemberCall } from '../service'

/** A digital store of the platform, in whose centres the first demo member has a part. */
export interface DigitalStore {
  name: string
  icon: string
  mobile: string
  locationAddress: string
  locationName: string
  /** What it takes in a day; none before it has opened. */
  dayMean?: number
  /** Which of the partners looks after it. */
  partner: number
  /** Unix seconds. */
  createdTime: number
}

const names = [
  '青柠鲜果湖滨店',
  '小满面包房',
  '老街书局',
  '一盏茶舍',
  '山野露营装备',
  '阿婆手工粽',
  '拾味火锅武林店',
  '云朵洗衣',
  '橘子童装',
  '半亩花田',
  '海风水产',
  '木木家居',
  '早安豆浆',
  '麦田烘焙',
]

export const digitalStores: DigitalStore[] = names.map((name, index) => ({
  name,
  icon: photo('shop', index % 2 ? 'mint' : 'lemon', 'face'),
  mobile: `137${String(20001000 + index * 6133).slice(0, 8)}`,
  locationAddress: `浙江省杭州市${['西湖区', '拱墅区', '上城区'][index % 3]}`,
  locationName: `${['文二路', '环城北路', '中山中路'][index % 3]} ${index * 12 + 8} 号`,
  dayMean: index === 12 ? undefined : 860 + ((index * 737) % 2600),
  partner: index % 4,
  createdTime: daysAgo(index * 9 + 4),
}))

/** What the first demo member has from before; a newcomer has nothing. */
export const ofFirst = <Row>({ member }: MemberCall, rows: Row[]) => (member.memberCode === 'M10001' ? rows : [])

export const shownStore = ({ name, mobile, locationAddress, locationName, dayMean }: DigitalStore) => ({
  store: { name, mobile, locationAddress, locationName },
  info: dayMean === undefined ? null : { day_mean: dayMean },
})
