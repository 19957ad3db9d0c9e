import type { platformConfig, platformStoreConfig } from '@/types/platform'
import { banner } from '../pictures/banner'
import { card } from '../pictures/card'
import { pass } from '../pictures/pass'
import { photo } from '../pictures/photo'
import { allProgrammes } from '../programmes'
import { type Area, anyone, service } from '../service'
import { designs } from '../templates/designs'

declare module '../records' {
  interface DemoRecords {
    storeConfig: platformStoreConfig
  }
}

const platform: platformConfig = {
  name: '拾光好物',
  remark: '认真挑选，值得回购的日常好物',
  logoImg: photo('shopping-bag', 'peach', 'face'),
  ossDomain: '/media',
  registerMode: 0,
  authAppLst: allProgrammes(),
  shareSetting: { isOpenShare: 1, shareTitle: '', shareRemark: '', shareType: 1, shareUrl: '' },
  integralTypeList: [
    { id: 1, name: '积分' },
    { id: 2, name: '购物金' },
  ],
  integralSettingList: [
    { typeId: 1, isOpenDecimal: 0, minDeductUnit: 1 },
    { typeId: 2, isOpenDecimal: 1, minDeductUnit: 100 },
  ],
  memberSetting: { showStartTime: 0, isShowIntegralDay: 0, isShowTransferDay: 0, isShowMoneyDay: 0 },
  customerUrl: '/media/page/customer-service.html',
  isOpenKeepPass: 1,
  isOpenAppAuth: 0,
  isOpenImage: 1,
  isRegisterInvite: 0,
  androidUrl: '',
  iosUrl: '',
}

const page = (path: string, title: string) => JSON.stringify({ name: title, type: 'navigateTo', path, query: {} })

const storeConfig: platformStoreConfig = {
  extendInfo: {
    bannerImg: banner('store'),
    menu1Img: card('tryShop'),
    menu1Link: page('/store-app/info/index?storeId=501', '逛好店'),
    menu2Img: card('restock'),
    menu2Link: page('/packShop/goodsList/index', '去进货'),
    menu3Img: card('help'),
    secondaryCardCover: [
      { name: '面馆红', url: pass('noodles') },
      { name: '咖啡棕', url: pass('coffee') },
      { name: '早餐绿', url: pass('breakfast') },
      { name: '好友蓝', url: pass('friends') },
    ],
  },
  serviceAgreement: JSON.stringify({ name: '服务协议', url: '/media/page/service-agreement.html' }),
  exemptionAgreement: JSON.stringify({ name: '免责声明', url: '/media/page/exemption-agreement.html' }),
  appExtendInfo: photo('speaker', 'lilac', 'stand'),
}

export const area: Area = {
  records: ({ ways }) => ({ ...structuredClone({ platform, storeConfig }), designs: designs(ways) }),
  services: [
    service('mall-portal-api/api/login/getPlatform', anyone, ({ records }) => records.platform),
    service('mall-portal-api/api/login/getStoreConfig', anyone, ({ records: { storeConfig } }) => ({
      ...storeConfig,
      extendInfo: JSON.stringify(storeConfig.extendInfo),
    })),
  ],
}
