import { computed } from 'vue'
import { servicesAt } from '@/libs/http/services'
import { type ServiceRecord, useRecord } from '@/libs/mixins/record'
import { isUnanswered } from '@/libs/mixins/request'
import { labelled } from '@/libs/utils/labelled'
import type { exchangeSetting } from '@/types/crowdFunding'

/** A call to the planting programme. */
export const herbService = servicesAt('CROWD_FUNDING_DOMAIN', 'plugin/crowd-funding/frontend/')

export const useExchangeSetting = () => useRecord<exchangeSetting>(() => herbService('member/exchangeSetting'))

/** Nothing has come yet. After a refusal, which no other try would mend, the page stands without its figures. */
export const isMissing = (record: ServiceRecord<unknown>) =>
  computed(() => !record.value && (!record.refusal.value || isUnanswered(record.refusal.value)))

/** "第3期". Without a number there is none. */
export const stageText = (number: number | string | undefined, unit = '期') =>
  Number(number) === 0 ? '' : labelled('第', number, unit)
