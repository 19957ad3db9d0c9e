import { computed, type MaybeRefOrGetter, type Ref, toValue } from 'vue'
import { $vFN } from '@/libs/facade'
import type { responseEnvelope } from '@/libs/http/types'
import { isPhone } from '@/libs/utils'
import { textOf } from '@/libs/utils/values'
import { usePause } from '@/runtime/countdown'
import { showToast } from '@/runtime/notices'
import { accountFields } from '../t-account-field/fields'

/** A tilted picture, and who gets the tilt that the member undid, in whole degrees. */
export interface TiltedPicture {
  imageUrl: string
  change(result: { rotate: number }): void
}

/** What a page asks of the captcha that it holds. */
export interface Captcha {
  open(picture: TiltedPicture): void
  update(picture: TiltedPicture): void
  /** Why the try failed. A toast would lie on the picture. */
  tell(reason: string): void
  hide(): void
}

export interface SmsCodeOptions {
  /** 1 registers or binds a mobile, 2 logs in, 3 resets the password. */
  type: 1 | 2 | 3
  mobile: MaybeRefOrGetter<string>
  captcha: Readonly<Ref<Captcha | null>>
  /** What the member reads when the mobile can't be one. */
  wrongMobile?: string
  /** The page's own test of what the member typed. Answers what is wrong; nothing is sent then. */
  check?(): string
  /** The platform is asked without a picture first and says itself when it wants one. Each try starts the pause. */
  isPictureLater?: boolean
}

/** The client tells the member of whatever the platform answers, but not that no answer came. */
function tellSilence({ _ok, code, strContent, _failMessage }: responseEnvelope) {
  if (!_ok && code === undefined && strContent === undefined) showToast({ title: _failMessage })
}

/** Sends SMS codes, behind the captcha where the platform wants one. `left`: seconds until another may be sent. */
export function useSmsCode({
  type,
  mobile,
  captcha,
  wrongMobile = accountFields.mobile.fault,
  check,
  isPictureLater,
}: SmsCodeOptions) {
  const afterTry = usePause()
  const afterCode = usePause()
  const left = computed(() => Math.max(afterTry.left.value, afterCode.left.value))
  let imageKey = ''
  let isBusy = false

  const needsPicture = () => String($vFN.Tools.getShopInfo('isOpenImage')) !== '0'

  /** One picture, one code: what the member asks for meanwhile is dropped. */
  async function alone(step: () => Promise<void>) {
    if (isBusy) return

    isBusy = true
    await step().finally(() => {
      isBusy = false
    })
  }

  const send = () =>
    alone(async () => {
      if (left.value > 0) return

      const fault = check?.()
      if (fault) return showToast({ title: fault })

      if (isPictureLater) {
        afterTry.start()
        await askForCode()
      } else if (needsPicture()) await showPicture('open')
      else await askForCode(0)
    })

  async function showPicture(how: 'open' | 'update') {
    if (!isPhone(toValue(mobile))) return showToast({ title: wrongMobile })

    const answer = await $vFN.Http.post<{ imageKey: string; imageUri: string }>({
      url: 'mall-site-portal/portal-login/login/getImageCode',
      isToken: false,
      // The cover would take away the words that say why there is a new picture.
      isShowLoad: how === 'open',
    })
    if (!answer._ok) return tellSilence(answer)

    imageKey = answer.data.imageKey
    captcha.value?.[how]({
      imageUrl: answer.data.imageUri,
      change: ({ rotate }) => alone(() => askForCode(rotate, captcha.value)),
    })
  }

  /** `open` is the captcha that the degree comes from. */
  async function askForCode(degree?: number, open?: Captcha | null) {
    const answer = await $vFN.Http.post({
      url: 'mall-portal-api/api/login/getCode',
      data: { degree, imageKey, mobile: toValue(mobile), type },
      isToken: false,
      isErrorAlert: !open,
      isShowLoad: !open,
    })
    if (answer._ok) {
      afterCode.start()
      showToast({ title: '验证码已发送' })
      captcha.value?.hide()
      return
    }

    const reason = textOf(answer.message) || textOf(answer._failMessage)
    if (String(answer.code) === '404') {
      captcha.value?.hide()
      if (open) showToast({ title: reason })
    } else if (open) open.tell(reason)
    else tellSilence(answer)
    if (String(answer.code) === '500' && needsPicture()) await showPicture('update')
  }

  return { left, send }
}
