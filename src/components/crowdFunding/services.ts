import { useRecord } from '@/libs/mixins/record'
import { labelled } from '@/libs/utils/labelled'
import type { exchangeSetting } from '@/types/crowdFunding'

/** A call to the planting programme. */
export const herbService = (path: string, data?: object) => ({
  domain: 'CROWD_FUNDING_DOMAIN' as const,
  url: `plugin/crowd-funding/frontend/${path}`,
  data,
})

export const useExchangeSetting = () => useRecord<exchangeSetting>(() => herbService('member/exchangeSetting'))

/** "第3期". Without a number there is none. */
export const stageText = (number: number | string | undefined, unit = '期') =>
  Number(number) === 0 ? '' : labelled('第', number, unit)
