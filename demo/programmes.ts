/** The sales programmes that a tenant can enable, by code: the mall's name for each and the domains that it opens. */
export const programmes: Record<string, { title: string; domains: string[] }> = {
  'o2o-store': { title: '附近好店', domains: ['STORE_MAIN_DOMAIN'] },
  'group-booking': { title: '拼团', domains: ['GROUP_BOOKING_DOMAIN'] },
  // Names the orders of the one above.
  'group-buying': { title: '拼团', domains: [] },
  'luckly-buying': { title: '幸运团', domains: ['LUCKLY_BUYING_DOMAIN'] },
  'check-in': { title: '签到', domains: ['CHECK_IN_DOMAIN'] },
  'team-dividend': { title: '团队分红', domains: ['TEAM_DIVIDNED_DOMAIN'] },
  distribution: { title: '分销', domains: ['DISTRIBUTION_DOMAIN'] },
  'express-assistant': { title: '快递助手', domains: ['EXPRESS_ASSISTANT_DOMAIN'] },
  'region-dividend': { title: '区域分红', domains: ['REGION_DIVIDEND_DOMAIN'] },
  custom_group_buying_level: { title: '社群团购', domains: ['CUSTOM_GROUP_BUYING_LEVEL_DOMAIN'] },
  merchant: { title: '招商', domains: ['MERCHANT_DOMAIN'] },
  'integral-presented': { title: '资产转增', domains: ['integral_presented_domain'] },
  'store-shareholder': { title: '门店股东', domains: ['store_shareholder_domain'] },
  'cashier-desk': { title: '收银台', domains: ['CASHIER_DESK_DOMAIN'] },
  'group-booking-role': { title: '角色拼团', domains: ['GROUP_BOOKING_ROLE_DOMAIN'] },
  dealer: { title: '经销商', domains: ['DEALER_DOMAIN'] },
  'short-video': { title: '短视频', domains: ['SHORT_VIDEO_DOMAIN'] },
  'answer-reward': { title: '答题有礼', domains: ['ANSWER_REWARD_DOMAIN'] },
  'w-store': { title: '数字门店', domains: [] },
  'store-distribution': { title: '数字门店分销', domains: ['STORE_DISTRIBUTION_DOMAIN'] },
  'store-merchants': { title: '数字门店招商', domains: ['STORE_MERCHANTS_DOMAIN'] },
  'store-bonus': { title: '数字团队分红', domains: ['STORE_BONUS_DOMAIN'] },
  'store-operation': { title: '数字运营中心', domains: ['STORE_OPERATION_DOMAIN'] },
  'store-partner': { title: '数字合伙人', domains: ['STORE_PARTNER_DOMAIN'] },
  'rose-conversion': { title: '玫瑰兑换', domains: ['ROSE_CONVERSION_DOMAIN'] },
  'team-level-audit': { title: '团队等级审核', domains: ['TEAM_LEVEL_AUDIT_DOMAIN'] },
  'newcomer-reward': { title: '新人奖', domains: ['newcomer_reward_domain'] },
  'discount-reward': { title: '优惠奖励', domains: ['DISCOUNT_REWARD_DOMAIN'] },
  'free-giving': { title: '免费送', domains: ['FREE_GIVING_DOMAIN'] },
  'boss-bonus': { title: '老板分红', domains: ['BOSS_BONUS_DOMAIN'] },
  'seed-grass': { title: '种草', domains: ['SEED_GRASS_DOMAIN'] },
  suppliers: { title: '供应商', domains: ['SUPPLIERS_MAIN_DOMAIN'] },
  'chain-move': { title: '链动', domains: ['CHAIN_MOVE_DOMAIN'] },
  'every-sign-in': { title: '每日签到', domains: ['EVERY_SIGN_IN_DOMAIN'] },
  'doctor-store': { title: '医师门店', domains: ['DOCTOR_STORE_DOMAIN'] },
  sudoku: { title: '九宫格', domains: ['SUDOKU_DOMAIN'] },
  'scratch-card': { title: '刮刮卡', domains: ['SCRATCH_CARD_DOMAIN'] },
  'friends-material': { title: '朋友圈素材', domains: ['FRIENDS_MATERIAL_DOMAIN'] },
  orbitan: { title: '智能设备', domains: ['ORBITAN_DOMAIN'] },
  'chain-move-q': { title: '链动优选', domains: ['CHAIN_MOVE_Q_DOMAIN'] },
  'article-manage': { title: '文章', domains: ['ARTICLE_MANAGE_DOMAIN'] },
  shareholder: { title: '股东分红', domains: ['SHAREHOLDER_DOMAIN'] },
  'integral-shop': { title: '积分商城', domains: ['INTEGRAL_SHOP_DOMAIN'] },
  'push-n-back-1': { title: '推N返1', domains: ['PUSH_N_BACK_1_DOMAIN'] },
  'discount-area': { title: '折扣专区', domains: ['VESKOR_DOMAIN', 'DISCOUNT_AREA_DOMAIN'] },
  periodization: { title: '分期购', domains: ['PERIODIZATION_DOMAIN'] },
  'crowd-funding': { title: '众筹', domains: ['CROWD_FUNDING_DOMAIN'] },
  'dou-drainage': { title: '好物直播', domains: ['DOU_DRAINAGE_DOMAIN'] },
  'knowledge-payment': { title: '知识课堂', domains: ['KNOWLEDGE_PAYMENT_DOMAIN'] },
  hoplin: { title: '合伙人计划', domains: ['HOPLIN_DOMAIN'] },
}

/** These belong to no programme. */
const common = ['APP_MAIN_DOMAIN', 'STATIC_RESOURCE_DOMAIN', 'MINI_LIVE_DOMAIN', 'TEST_SERVER']

const codes = new Map(Object.entries(programmes).flatMap(([code, { domains }]) => domains.map(key => [key, code])))

export const domains = [...common, ...codes.keys()]

/** Is the domain open to a tenant with these programmes? */
export const isOpenDomain = (domain: string, enabled: { appCode: string }[] = []) =>
  common.includes(domain) || enabled.some(({ appCode }) => appCode === codes.get(domain))

export const allProgrammes = () => Object.entries(programmes).map(([appCode, { title }]) => ({ appCode, title }))
