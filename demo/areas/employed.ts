import { randomUUID } from 'node:crypto'
import type { Hono } from 'hono'
import type { employedExamination, employedType } from '@/types/employed'
import type { DemoRecords } from '../records'
import { type Area, inBase, type MemberCall, refuse } from '../service'

/** How far a member has come with the flexible-employment service. */
interface Employment {
  type: employedType['employedType']
  /** Of the steps that the app shows for the type. */
  step: number
  /** Signed up on the single form of a provider. */
  isCertified?: boolean
  isSoho?: boolean
  /** When the registration of the business came in, in ms, and why it will fail. */
  registeredAt?: number
  fault?: string
}

declare module '../records' {
  interface DemoRecords {
    /** By member code. */
    employments: Record<string, Employment>
    /** Contracts that wait for a signature, by number: whose they are, and where the signature leads. */
    contracts: Map<string, { memberCode: string; returnUrl: string }>
  }
}

export function employmentOf({ records, member }: MemberCall): Employment {
  const { memberCode } = member
  records.employments[memberCode] ??= { type: 'personal', step: 1 }
  return records.employments[memberCode]
}

/** The mall pays merchants through the flexible-employment platform. */
export const isPaidAsEmployed = ({ member }: MemberCall) => Boolean(member.isOffline)

const hasSigned = ({ type, step }: Employment) => step === (type === 'personal' ? 4 : 7)

/** Larger sums go to businesses alone. */
export const mayWithdraw = (call: MemberCall, amount: number) => {
  const own = employmentOf(call)
  return amount <= 800 || (own.type === 'individual' && hasSigned(own))
}

interface Person {
  realName: string
  cardNo: string
  mobile: string
  bankCardNo?: string
  cardFrontUrl: string
  cardBackUrl: string
}

function checkPerson({ realName, cardNo }: Person) {
  if (!realName || !/^\d{17}[\dX]$/i.test(cardNo)) refuse('姓名与身份证号不符')
}
function checkPhotos(...pictures: (string | undefined)[]) {
  if (pictures.some(picture => !picture)) refuse('请上传证件照片')
}

const account = inBase('mall-portal-api/api/member/employed/account/')
const pavk = inBase('mall-portal-api/api/member/pavk/account/')
const soho = inBase('mall-portal-api/api/member/sdpavk/account/')

const agreement = `<h3>灵活用工签约协议</h3><p>一、平台按您的提现申请，将劳务报酬支付到您本人的账户，并依法代办税务申报。</p>
<p>二、您确认所填写的姓名、身份证号与证件照片真实有效，且均为本人所有。</p><p>三、您可随时联系客服终止本协议，未结算的报酬不受影响。</p>`

export const area: Area = {
  ways: [
    {
      on: 'mine',
      title: '灵活用工认证',
      picture: 'badge',
      path: '/plugins/zelt-employed/apply/index',
      query: { type: 'personal', step: 'check' },
    },
    { on: 'mine', title: 'SOHO签约', picture: 'pencil', path: '/plugins/zelt-employed/apply-pavk-sd/index' },
  ],
  records: () => ({ employments: {}, contracts: new Map() }),
  site: serveContracts,
  services: [
    account('checkUser', (call, person: Person): employedType => {
      checkPerson(person)
      const { type, step } = employmentOf(call)
      return { employedType: type, personalStatus: step, individualStatus: step }
    }),
    account('sendCode', () => {}),
    account('register', (call, { verifyCode }: { verifyCode: string }) => {
      if (verifyCode !== call.records.smsCode) refuse('验证码不正确')
      employmentOf(call).step = 2
    }),
    account('memberAuth', (call, photos: { cardFrontBase64: string; cardBackBase64: string }) => {
      checkPhotos(photos.cardFrontBase64, photos.cardBackBase64)
      const own = employmentOf(call)
      own.step = own.type === 'personal' ? 3 : 4
    }),
    account('upGrade', call => {
      Object.assign(employmentOf(call), { type: 'individual', step: 4 })
    }),
    account('individualRegister', (call, form: Record<string, string>) => {
      checkPhotos(form.bankImgBase64, form.portraitBase64, form.signBase64)
      // To be seen failing once.
      const fault = form.postCode === '000000' ? '邮政编码与开户行地址不符，请核对后重新申请' : undefined
      Object.assign(employmentOf(call), { type: 'individual', step: 5, registeredAt: Date.now(), fault })
    }),
    // Reviewed after 10 s, registered after 20 s.
    account('individualCheck', (call): employedExamination => {
      const { registeredAt, fault } = employmentOf(call)
      if (!registeredAt) refuse('还没有提交注册资料')
      const age = Date.now() - registeredAt
      if (age < 20_000) return { code: age < 10_000 ? 1 : 2 }
      return fault ? { code: 6, data: { msg: fault } } : { code: 3 }
    }),
    account('checkSign', call => {
      if (!hasSigned(employmentOf(call))) refuse('您还没有完成签约')
    }),
    account('signContract', (call, { returnUrl }: { returnUrl: string }) => {
      if (!URL.canParse(returnUrl) || new URL(returnUrl).origin !== call.origin) refuse('返回地址不正确')
      const number = randomUUID()
      call.records.contracts.set(number, { memberCode: call.member.memberCode, returnUrl })
      return { contractUrl: `${call.origin}/contract/${number}` }
    }),

    pavk('settleCheckUser', call => ({ signStatus: employmentOf(call).isCertified ? 4 : 1 })),
    pavk('getAgreement', () => agreement),
    pavk('settleRegister', (call, person: Person) => {
      checkPerson(person)
      checkPhotos(person.cardFrontUrl, person.cardBackUrl)
      employmentOf(call).isCertified = true
    }),
    pavk('signQuery', call => {
      if (!employmentOf(call).isCertified) refuse('签约未完成')
    }),

    soho('sdPavkCheckUser', call => ({ sdSignStatus: employmentOf(call).isSoho ? 4 : 3 })),
    soho('sdPavkSign', (call, person: Person) => {
      checkPerson(person)
      checkPhotos(person.cardFrontUrl, person.cardBackUrl)
      if (!/^\d{12,19}$/.test(person.bankCardNo ?? '')) refuse('银行卡号格式不正确')
      employmentOf(call).isSoho = true
    }),
    soho('sdPavkSignQuery', call => {
      if (!employmentOf(call).isSoho) refuse('签约未完成')
    }),
  ],
}

/** The contract provider's own page. Whoever signs there is led back to the app. */
function serveContracts(app: Hono, { contracts, employments }: DemoRecords) {
  app.get('/contract/:number', c => {
    const isOpen = contracts.has(c.req.param('number'))
    const body = isOpen
      ? `${agreement}<form method="post"><button>同意并签署</button></form>`
      : '<p>合同已签署或已失效</p>'
    return c.html(
      `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>电子合同</title><body style="padding:16px;font:16px/1.7 sans-serif">${body}</body></html>`,
    )
  })
  app.post('/contract/:number', c => {
    const number = c.req.param('number')
    const contract = contracts.get(number)
    if (!contract) return c.redirect(`/contract/${number}`, 303)

    contracts.delete(number)
    const own = employments[contract.memberCode]
    if (own) own.step = own.type === 'personal' ? 4 : 7
    return c.redirect(contract.returnUrl, 303)
  })
}
