import { $oFN } from '@/libs/facade'
import { type Submission, useSubmit } from '@/libs/mixins/submit'
import { isOn } from '@/libs/utils/values'
import type { storeActivity } from '@/types/campaign'
import { type Campaign, campaignService, merchantPage } from './campaign'
import { useCopying } from './copying'

/** What the merchant can do with a campaign, by its state. `renew` reads it again where it shows. */
export function useManaging(campaign: Campaign, id: string, renew: () => unknown) {
  const { name, services } = campaign
  const { submit } = useSubmit()
  const copyItem = useCopying(campaign)

  const change = (service: string, given: Partial<Submission<unknown>> = {}) =>
    submit({
      lost: 'repeat',
      request: campaignService(service, { id }),
      success: { title: '操作成功', mask: true },
      renew,
      ...given,
    })

  const copy = { name: '复制活动', run: () => copyItem(id) }
  const edit = {
    name: '修改活动',
    run: () => $oFN.Tools.toLink({ path: merchantPage(name, 'edit'), query: { id } }),
  }
  const stop = { name: '停止活动', run: () => change('stopActivity', { question: '是否确认停止该活动' }) }
  const remove = {
    name: '删除活动',
    run: () =>
      change('delActivity', {
        question: '是否确认删除该活动',
        leaveAfter: 1000,
      }),
  }
  const toggle = ({ isHome }: storeActivity) => ({
    name: isOn(isHome) ? '主页隐藏' : '主页显示',
    run: () => change('updateHome'),
  })

  return {
    actionsOf(row: storeActivity) {
      const state = Number(row.activityStatus)
      const isOpen = state === 1 || state === 2
      // What can't be changed isn't shown elsewhere either, and may always be copied.
      if (!services.update) return [copy, ...(isOpen ? [stop] : []), ...(isOpen || state === 3 ? [remove] : [])]
      if (isOpen) return [copy, edit, stop, remove]
      return state > 2 ? [copy, remove, toggle(row)] : []
    },
  }
}
