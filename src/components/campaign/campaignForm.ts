import { readonly, ref } from 'vue'
import { appFrame } from '@/components/tools/t-wrap-app/appFrame'
import { $oFN, $vFN } from '@/libs/facade'
import { readJson } from '@/libs/json'
import { useForm } from '@/libs/mixins/form'
import { usePageStoreBase } from '@/libs/mixins/pageStoreBase'
import { useRecord } from '@/libs/mixins/record'
import { useSubmit } from '@/libs/mixins/submit'
import { storage } from '@/libs/storage'
import type { richTextItem } from '@/libs/tools/store/system'
import { cloneLoop } from '@/libs/utils'
import { showToast } from '@/runtime/notices'
import { currentPage } from '@/runtime/page'
import type { storeActivity } from '@/types/campaign'
import type { posterOption } from '@/types/poster'
import { type Campaign, campaignService, copyKey, merchantPage } from './campaign'

interface Saving {
  fault?: string | false
  /** Answers what is sent in place of the fields as they stand. */
  prepare?(): object | Promise<object>
}

/** Pictures and videos that still lie on this device are uploaded. Nothing when one of them fails: it would be lost. */
async function saveDetails(introduction: string) {
  const items = readJson<richTextItem[]>(introduction)
  if (!Array.isArray(items)) return introduction
  const { string, failed } = await $oFN.Tools.saveRichText(items)
  if (failed) showToast({ title: '图片上传失败！' })
  return failed ? undefined : string
}

/**
 * The page with the form of a campaign: a new one, one like another, or one that is changed. `own` are the fields of its
 * kind as they begin; `title` stands in place of what is being done.
 */
export function useCampaignForm<Fields extends object>(
  campaign: Campaign,
  own: Fields,
  title?: (form: Fields) => string,
) {
  const { name, services, posters } = campaign
  const page = currentPage()
  const { id } = page.query
  // One may be left of a copy that was begun and not opened. It has no place in a campaign that is there.
  const copied = (!id && storage.get(copyKey(name))) || undefined
  storage.remove(copyKey(name))
  const isUpdate = Boolean(id && services.update)

  const { form, fill, check, blame } = useForm({ isNotice: 1, introduction: '', shareCover: '', ...own })
  if (copied) fill(copied as Partial<typeof form>)
  const item = useRecord<storeActivity>(() => campaignService(services.item, { id }))
  /** Cells give empty fields a value of their own, so they come after the record. */
  const isMissing = ref(isUpdate)
  usePageStoreBase({
    pageNavigatorTitle: title?.(form as Fields) ?? (copied ? '复制活动' : isUpdate ? '修改活动' : '创建活动'),
    async _onCreated() {
      if (!isUpdate || !(await item.load()) || !item.value) return
      fill(item.value as Partial<typeof form>)
      isMissing.value = false
    },
  })
  const { isBusy, submit } = useSubmit()

  let cover: Promise<void> | undefined
  async function draw(option: posterOption) {
    form.shareCover = ''
    const config = await $vFN.Tools.getPosterTemplate({ type: posters.cover })
    const address = await appFrame(page).getPosterBase64({ config, option, reType: 'online' })
    form.shareCover = address || ''
  }

  return {
    form,
    check,
    blame,
    isBusy,
    /** What defines a campaign can't be changed any more. */
    isUpdate,
    copied,
    /** The campaign to change isn't there. */
    isMissing: readonly(isMissing),

    /** Draws the picture of shared links from these values. One after another, so that the last one stays. */
    drawCover(option: posterOption) {
      cover = Promise.resolve(cover).then(() => draw(option))
      return cover
    },

    save: ({ fault, prepare }: Saving) =>
      submit({
        fault,
        waiting: '保存中..',
        async request() {
          await cover
          const set = await prepare?.()
          const introduction = form.introduction && (await saveDetails(form.introduction))
          if (introduction === undefined) return undefined
          const data = { ...cloneLoop(form), introduction, ...set, ...(isUpdate && { id }) }
          return campaignService((isUpdate && services.update) || services.create, data)
        },
        // Not `page.back`: the page below may show a single campaign, or only those that have ended.
        lost: isUpdate ? 'repeat' : { what: '创建', records: { path: merchantPage(name, 'home'), type: 'redirectTo' } },
        success: { title: '保存成功', mask: true },
        leaveAfter: 1000,
      }),
  }
}
