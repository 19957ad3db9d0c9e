import { $oFN } from '@/libs/facade'
import { useSubmit } from '@/libs/mixins/submit'
import { storage } from '@/libs/storage'
import { currentPage } from '@/runtime/page'
import type { CampaignName, storeActivity } from '@/types/campaign'
import type { OpenType } from '@/types/link'
import { type Campaign, campaignService, copyKey, merchantPage } from './campaign'

/** For all roads to an empty form: a copy that was begun and never opened would fill it. */
export const dropCopy = (name: CampaignName) => storage.remove(copyKey(name))

/** Opens the form with all that a campaign has, so that the merchant makes another one like it. */
export function useCopying({ name, services, isPeriodCopied = true }: Campaign) {
  const page = currentPage()
  const { submit } = useSubmit()

  return (id: storeActivity['id'], type: OpenType = 'redirectTo') =>
    submit<storeActivity>({
      lost: 'repeat',
      request: campaignService(services.item, { id }),
      done(row) {
        if (!page.isTop()) return
        storage.set(copyKey(name), isPeriodCopied ? row : { ...row, startTime: null, endTime: null })
        $oFN.Tools.toLink({ path: merchantPage(name, 'edit'), type })
      },
    })
}
