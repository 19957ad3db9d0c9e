/*
 * Decides whether a member may go on to withdraw. The gates are asked in a fixed order:
 * withdrawals open, identity checked, employment platform joined. The first one that is shut shows
 * its dialog and answers false, so a member sees one demand at a time, and true comes only when no
 * gate is left.
 */
import { $vFN } from '@/libs/facade'
import { isOn } from '@/libs/utils/values'
import { showModal } from '@/runtime/notices'
import type { Page } from '@/runtime/page'
import type { AppPath } from '@/types/link'
import type { withdrawSetting } from '@/types/wallet'

/** Where members are certified on the flexible-employment platform, by its channel. */
const certifications: Record<number, AppPath | undefined> = {
  2: '/plugins/zelt-employed/apply-pavk/index',
  4: '/plugins/zelt-employed/apply-pavk-sd/index',
}

/** Asks who may not withdraw yet to complete what is missing. Whoever would rather not goes back. */
export async function passesGates(setting: withdrawSetting, page: Page): Promise<boolean> {
  const { isOpenWithdraw, isVerifyIdCard, isIdPhoto, isOpenEmployed, isEmployedAccount, employedChannel } = setting
  if (isOpenWithdraw !== 1) {
    $vFN.Tools.goBack({ content: '暂未开启提现！', page })
    return false
  }
  // `page.back` is handed on as the step to take when the member cancels the identity dialog.
  if (isOn(isVerifyIdCard) && !(await isIdentified(isOn(isIdPhoto), page.back))) return false
  // The platform matters only while both flags are on; with either one off the member passes here.
  if (!isOn(isOpenEmployed) || !isOn(isEmployedAccount)) return true

  // This channel certifies outside the app, so the dialog has a single button and then leaves the
  // page.
  if (Number(employedChannel) === 1) {
    const content = '提现需前往H5渠道进行灵活用工平台认证'
    await showModal({ title: '提示', content, showCancel: false, confirmText: '知道了' })
    page.back()
    return false
  }
  const path = certifications[Number(employedChannel)]
  const { confirm, cancel } = await offerWay('提现需进行灵活用工平台认证')
  if (cancel) page.back()
  else if (confirm && path) $vFN.Tools.toLink({ path })
  // False even after a confirm: the member has only been sent to the certification, and the gates
  // must be asked again afterwards.
  return false
}

/**
 * Answers what the member chose, as `confirm` and `cancel`; acting on it is left to the caller.
 */
export const offerWay = (content: string) =>
  showModal({ title: '提示', content, confirmText: '前往', cancelText: '再看看' })

/**
 * Uses the member's record at hand and asks `getMemberInfo` only when there is none. If that
 * brings none either, the answer is false without a dialog.
 */
async function isIdentified(needsPhoto: boolean, leave: () => void) {
  // Without a record nobody has been checked.
  const member = $vFN.Tools.getUserInfo() ?? (await $vFN.Tools.getMemberInfo())
  if (!member) return false

  const [hasCard, hasPhoto] = [isOn(member.isCompleteIdCard), isOn(member.isCompleteIdPhoto)]
  // Where a photo is required, it alone decides; the card then only changes the wording below,
  // from verifying to completing what is there.
  if (needsPhoto ? hasPhoto : hasCard) return true

  if (!needsPhoto) $vFN.Tools.authIdCard({ content: '提现需要实名认证', cancel: leave })
  else $vFN.Tools.authIdCardPhoto({ content: hasCard ? '提现需要完善实名认证信息' : '提现需要实名认证', cancel: leave })
  return false
}
