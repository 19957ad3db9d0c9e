/*
 * Shows a member the cards, stored value and red packets they hold at each store where they are a
 * customer. Services first resolve the member's customer row for the asked store, then turn it
 * into a purse key with purseOf and read balances or ledger pages under that key. The seed adds
 * two more stores, so that the card list has several entries from the start.
 */
import { day, seconds } from '../clock'
import { photo } from '../pictures/photo'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, paged, refuse } from '../service'
import { held, ledgerPage } from './ledger'
import { findCampaign } from './storeCampaign'
import { addCustomer, changeValue, findCustomer, purseOf, type StoreCustomer, storedValueOf } from './storeCustomer'

/** What the member holds at a store. Who never had a red packet has no account for them. */
function cardOf({ records }: MemberCall, customer: StoreCustomer) {
  // If the store's row is gone, the empty object leaves storeId, name and icon undefined instead
  // of throwing.
  const { storeId, name, icon } = records.stores.find(one => one.storeId === customer.storeId) ?? {}
  const purse = purseOf(customer)
  // Ledgers are keyed by purse and kind. Without an entry here, storeMemberRedPacket stays
  // undefined, which differs from an account whose usableAmount is 0.
  const hadRedPackets = records.ledgers[`${purse}/redPacket`]
  return {
    storeId,
    name,
    icon,
    memberCardNum: records.memberCards.filter(one => one.customerId === customer.id && one.cardStatus === 1).length,
    storeMemberMoney: storedValueOf(records, customer),
    storeMemberRedPacket: hadRedPackets && { usableAmount: held(records, purse, 'redPacket') },
  }
}

/** The stores where the member is a customer too. */
function seed(records: DemoRecords) {
  const member = records.accounts.find(({ mobile }) => mobile === '13800000000')?.member
  const [own] = records.stores
  // The new stores are copies of the first one and their customer is this member, so without
  // either nothing is seeded.
  if (!member || !own) return
  const others = [
    { storeId: 499, name: '半日茶舍', icon: photo('teapot', 'mint', 'face'), paid: 300 },
    { storeId: 498, name: '木木理发', icon: photo('comb', 'sky', 'face'), paid: 0 },
  ]
  for (const { paid, ...store } of others) {
    // Later spreads win: the copy keeps the first store's remaining fields but takes its own id,
    // name and icon, and the contact fields are blanked so they aren't shared.
    records.stores.push({ ...own, ...store, mobile: '', storeMemberCode: '', ownerQrcode: '' })
    const { mobile, nickName, icon } = member
    const createdTime = seconds() - 400 * day
    const customer = addCustomer(records, store.storeId, { mobile, nickName, icon, createdTime })
    const why = { tradeTypeName: '充值', tradeDesc: '到店充值', createdTime }
    // The store with paid 300 opens with a 300 recharge dated 400 days back. The one with 0 gets a
    // customer but no ledger entry.
    if (paid) changeValue(records, customer, paid, 0, why)
  }
  // Puts the newest customers first again after the backdated ones were added.
  records.storeCustomers.sort((a, b) => b.createdTime - a.createdTime)
}

type Asked = { storeId?: unknown; id?: unknown }

const own = ({ records, member }: MemberCall, { storeId }: Asked) => findCustomer(records, Number(storeId), member)
const center = inBase('mall-portal-api/api/member/center/')

/** A customer's cards, stored value and red packets, store by store. */
export const area: Area = {
  seed,
  services: [
    center('listMyCard', call => {
      const { records, member } = call
      // The first test keeps customers without a mobile from matching a member who has none
      // either. filter also returns a new array, so the sort below leaves the records in their
      // order.
      const cards = records.storeCustomers.filter(({ mobile }) => mobile && mobile === member.mobile)
      return paged(
        cards.sort((a, b) => b.storeId - a.storeId).map(one => cardOf(call, one)),
        call,
      )
    }),
    center('getMyCard', (call, asked: Asked) => cardOf(call, own(call, asked) ?? refuse('您还不是该门店的顾客'))),
    center('getMemberRedPacket', (call, asked: Asked) => {
      const customer = own(call, asked)
      const { nickName, mobile } = call.member
      return { nickName, mobile, usableAmount: customer ? held(call.records, purseOf(customer), 'redPacket') : 0 }
    }),
    center('listRedPacketRecord', (call, asked: Asked) => {
      const customer = own(call, asked)
      if (!customer) return paged([], call)
      const claims = call.records.redPacketClaims.filter(({ customerId }) => customerId === customer.id)
      // Amounts go out unsigned with the direction in type: a change of -5 becomes type 2 and
      // changeAmount 5, and its orderNo is tradeDesc without the leading '订单 '. The activityId
      // comes from the claim whose receiveTime equals the entry's createdTime, so both must be
      // written with the same time; otherwise it is null.
      return ledgerPage(
        call,
        purseOf(customer),
        'redPacket',
        ({ change, createdTime, tradeTypeName, tradeDesc = '' }) => ({
          tradeTypeName,
          tradeDesc,
          type: change < 0 ? 2 : 1,
          changeAmount: Math.abs(change),
          updatedTime: createdTime,
          activityId: claims.find(({ receiveTime }) => receiveTime === createdTime)?.campaignId ?? null,
          orderNo: change < 0 ? tradeDesc.replace('订单 ', '') : null,
          storeId: customer.storeId,
        }),
      )
    }),
    center('getRedPacketItem', ({ records }, { id }: Asked) => {
      const { activityItemType } = findCampaign(records, id, 5)
      return { id, activityItemType }
    }),
  ],
}
