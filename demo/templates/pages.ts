const pages = {
  'customer-service': [
    '在线客服',
    '你好，我是拾光好物的客服小拾。',
    '订单、物流和售后问题，请先准备好订单号，我们会尽快为你处理。',
    '人工服务时间：每天 9:00 至 21:00',
  ],
  'user-agreement': [
    '用户协议',
    '欢迎使用拾光好物。注册并登录后，你可以在本商城浏览、购买商品并参加活动。',
    '请妥善保管账号与密码，不要转借他人使用。',
    '商品支持七天无理由退货，生鲜和定制商品除外。',
  ],
  'privacy-agreement': [
    '隐私协议',
    '我们只收集完成订单所需要的信息：手机号、收货地址和订单记录。',
    '未经你的同意，我们不会把这些信息提供给他人。',
    '你可以随时在“我的”页面修改资料或注销账号。',
  ],
  'service-agreement': [
    '掌柜助手服务协议',
    '开通门店后，你可以在线收款、发放会员卡并管理门店活动。',
    '请如实填写门店信息，并按公示的营业时间提供服务。',
  ],
  'earning-rights': [
    '权益中心',
    '好友通过你的邀请成为会员后，他们的每一笔订单都会为你带来奖励。',
    '订单完成前为预计收益，完成后转为待结算，结算后可以提现。',
    '团队业绩达标后自动升级，等级越高，奖励比例越高。',
  ],
  'consultation-agreement': [
    '在线问诊服务协议',
    '在线咨询不能代替面诊。急症、重症请立即前往医院就诊。',
    '医师根据你提供的资料给出建议，请如实描述病情。',
    '付款后请在 48 小时内联系医师。医师未答复的，全额退款。',
  ],
  'centre-contract': [
    '数字门店合作协议',
    '签约人服务所辖区域的数字门店，并按门店流水获得收益。',
    '区域内的门店由平台统一审核、统一结算。',
    '协议自签署之日起一年内有效，到期可续签。',
  ],
  'exemption-agreement': [
    '免责声明',
    '门店的商品与服务由商家提供，并由商家承担相应责任。',
    '如遇纠纷，平台会协助双方沟通处理。',
  ],
}

const paragraphs = (lines: string[]) => lines.map(line => `<p>${line}</p>`).join('')

/** The HTML of a web page without its title. */
export const pageText = (name: keyof typeof pages) => paragraphs(pages[name].slice(1))

/** The mall's own web pages, which the app shows in its web view. */
export function webPage(file: string): string | undefined {
  const page = Object.entries(pages).find(([name]) => `${name}.html` === file)
  if (!page) return

  const [title, ...lines] = page[1]
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>body{margin:0;padding:24px 20px;font:16px/1.8 sans-serif;color:#333;background:#faf7f4}h1{font-size:22px}p{margin:0 0 14px;padding:14px 16px;border-radius:12px;background:#fff}</style><h1>${title}</h1>${paragraphs(lines)}</html>`
}
