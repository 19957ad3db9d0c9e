import { computed } from 'vue'
import { noRegion } from '@/components/form/region'
import { useForm } from '@/libs/mixins/form'
import { useRecord } from '@/libs/mixins/record'
import type { Submission } from '@/libs/mixins/submit'
import { listOf } from '@/libs/utils/values'
import { currentPage } from '@/runtime/page'
import type { memberBank } from '@/types/wallet'
import { memberCards, useBankCards } from './bankCards'

/** For a page that adds a bank card, or changes the one whose `id` it was opened with. */
export function useBankCardForm(book = memberCards) {
  const page = currentPage()
  const { id } = page.query
  const cards = useBankCards(book)
  const { service, submit } = cards
  const { form, fill, check, blame } = useForm({
    bankName: '',
    bankCard: '',
    region: noRegion(),
    bankOpening: '',
    idCard: '',
    mobile: '',
    realName: '',
    isDefault: 0 as memberBank['isDefault'],
  })
  const card = useRecord<memberBank>(() => ({ url: service('getItem'), data: { id } }))
  const setting = useRecord<{ supportBankLst?: string[]; supportBankList?: string[] } | null>(() => ({
    url: book.setting,
  }))

  async function loadCard() {
    if (!(await card.load()) || !card.value) return false
    const { bankProvince: province = '', provinceCode = '', bankCity: city = '', cityCode = '' } = card.value
    fill({ ...card.value, region: { ...noRegion(), province, provinceCode, city, cityCode } })
    return true
  }

  return {
    ...cards,
    id,
    form,
    check,
    blame,
    /** Undefined until it is there. */
    card,
    /** Names to choose from; undefined until they are there, without which no card can be kept. */
    banks: computed(() => setting.value && listOf(setting.value.supportBankLst ?? setting.value.supportBankList)),

    load: () => Promise.all([setting.load(), id && loadCard()]),

    /** `given`: what is wrong, and what follows. */
    async save(given: Pick<Submission<unknown>, 'fault' | 'farewell' | 'success' | 'leaveAfter'>) {
      // Blank fields would take the place of a card that hasn't come.
      if (id && !card.value && !(await loadCard())) return

      const { region, bankOpening, ...fields } = form
      const { province: bankProvince, provinceCode, city: bankCity, cityCode } = region
      const data = {
        ...fields,
        ...(book.hasBranch && { bankOpening }),
        ...{ bankProvince, provinceCode, bankCity, cityCode },
        ...(id && { id }),
      }
      await submit({
        ...given,
        request: { url: service(id ? 'update' : 'create'), data },
        lost: id ? 'repeat' : { what: '添加', records: () => page.back() },
      })
    },
  }
}
