import { events } from '@/libs/events'
import { currentPage } from '@/runtime/page'

/** The mobile by which a merchant's page was opened for a customer. It stays theirs when it is corrected on a page above. */
export function useCustomerMobile() {
  let { mobile } = currentPage().query
  events.on('storeMemberMobile', ({ old, now }) => {
    if (mobile === old) mobile = now
  })
  return () => mobile
}
