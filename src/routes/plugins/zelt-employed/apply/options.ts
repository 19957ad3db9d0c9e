// What the service knows, sent as it reads.

export const careerStatusOptions = [
  '全日制高校学生',
  '国有企业单位科技人员',
  '国有事业单位科技人员',
  '科研院所科技人员',
  '高校科技人员',
  '农民',
  '退役士兵',
  '残疾人',
  '高校毕业生',
  '其他',
]

/**
 * Each entry is its own value, so rewording one changes what the service receives and not just a
 * label.
 */
export const politicalStatusOptions = [
  '群众',
  '共产党员',
  '预备党员',
  '共青团员',
  '民革会员',
  '民盟盟员',
  '民进会员',
  '民建会员',
  '农工党党员',
  '致公党党员',
  '九三学社',
  '台盟盟员',
  '无党派民主人士',
  '其他',
]

export const eduLevelOptions = ['本科', '硕士', '博士', '大专', '中专', '高中', '初中', '小学', '其他']
