import { servicesAt } from '@/libs/http/services'
import { useRecord } from '@/libs/mixins/record'
import { labelled } from '@/libs/utils/labelled'
import type { exchangeSetting } from '@/types/crowdFunding'

/** A call to the planting programme. */
export const herbService = servicesAt('CROWD_FUNDING_DOMAIN', 'plugin/crowd-funding/frontend/')

export const useExchangeSetting = () => useRecord<exchangeSetting>(() => herbService('member/exchangeSetting'))

/** "第3期". Without a number there is none. */
export const stageText = (number: number | string | undefined, unit = '期') =>
  Number(number) === 0 ? '' : labelled('第', number, unit)
