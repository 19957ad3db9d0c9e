/*
 * Lays out an application form as a template with a page, a title and a view. `field` gives the
 * inputs one common look and fills in defaults that a field's own content may replace, so a field
 * is required unless it says otherwise. `agree` and `submit` are used once and stand as finished
 * boxes at the end of the view. `boxes` makes ids from places: the heading is `VTitleBox-0` and
 * the name field `VCustomFormInput-1`, so moving a field changes its id and those of the boxes it
 * passes.
 */
import type { templateContext } from '@/types/design'
import { boxes, link, styled } from './box'
import { type Box, title } from './boxes'
import { theme } from './theme'

/**
 * Content and styles alike; which keys a field understands is up to its component, and the
 * compiler does not check them.
 */
type Settings = Record<string, unknown>

/**
 * For what is read as an entry: the typed text, and the label, which adds bold and a width.
 */
const words = { fontSize: 14, color: '#17233d' }
/**
 * The same size as `words`, so a text does not jump when it takes the place of the placeholder.
 */
const pale = { fontSize: 14, color: '#808695' }
/**
 * Size and shape of an option, chosen or not. Only the colours differ between the two, so choosing
 * one does not shift its neighbours.
 */
const chip = { padding: [6, 14, 6, 14], borderRadius: [16, 16, 16, 16], fontSize: 13 }

/**
 * `content` is spread over the defaults and `box` over the white sheet, so both win. The label's
 * width depends on an explicit `false`: with `formItemRequired` left out it is 84, which agrees
 * with the default of `true`, and an optional field gets 92.
 */
const field = (name: string, formItemLabel: string, content: Settings = {}, box: Settings = {}): Box => [
  name,
  styled(
    'content_default',
    { formItemLabel, formItemRequired: true, requiredText: '*', formItemValue: '', placeholder: '', ...content },
    {
      requiredText: { fontSize: 14, color: theme.primaryColor, margin: [0, 2, 0, 0] },
      label: { ...words, fontWeight: 'bold', width: content.formItemRequired === false ? 92 : 84 },
      input: words,
      placeholder: pale,
      icon: { fontSize: 12, color: '#808695', margin: [0, 0, 0, 8] },
      options: { gridGap: 10, margin: [10, 0, 0, 0] },
      optionsItem: { ...chip, background: '#f5f6f8', color: '#515a6e' },
      optionsSelectItem: { ...chip, background: theme.primaryColor, color: '#ffffff' },
    },
    {
      wrap: { padding: [10, 12, 0, 12] },
      box: { background: '#ffffff', borderRadius: [10, 10, 10, 10], padding: [14, 15, 14, 15], ...box },
    },
  ),
]

/**
 * Spread into the content of the fields where one picks a value instead of typing it.
 */
const mark = { icon: 'icon-arrow-right-bold' }
/**
 * Goes in as `box`, not as content: it puts the input under its label at full width, for pictures
 * and long texts.
 */
const below = { flexDirection: 'column', alignItems: 'stretch', gridGap: 8 }

/**
 * The text is made of two options. The first has no `linkPath` and is plain words; the second
 * carries a link whose query holds the address of the agreement.
 */
const agree: Box = [
  'VCustomFormAgree',
  styled(
    'content_default',
    {
      placeholder: '请阅读并同意服务协议',
      formItemOptions: [
        { label: '我已阅读并同意' },
        {
          label: '《服务协议》',
          linkPath: link('/packSource/userAgreement/index', '服务协议', { url: '/media/page/user-agreement.html' }),
        },
      ],
    },
    {
      select: { margin: [0, 6, 0, 0] },
      label: { fontSize: 13, color: '#515a6e' },
      linkLabel: { fontSize: 13, color: theme.primaryColor },
    },
    { wrap: { padding: [16, 16, 0, 16] } },
  ),
]

/**
 * The line height of 44 gives the button its height, and corners of 22 are half of that. The 40
 * below leave room at the end of the page.
 */
const submit: Box = [
  'VCustomFormSubmit',
  styled(
    'content_default',
    { buttonTitle: '提交申请' },
    { buttonTitle: { fontSize: 15, color: '#ffffff', lineHeight: 44, textAlign: 'center' } },
    {
      wrap: { padding: [24, 12, 40, 12] },
      box: { background: theme.primaryColor, borderRadius: [22, 22, 22, 22] },
    },
  ),
]

/** Who wants to sell for the mall introduces themselves. */
export const application: templateContext = {
  page: boxes([['PageBase', { bgColor: '#f5f6f8', pageScrollThreshold: 100, isForceLogin: 1 }]]),
  title: boxes([
    [
      'PNavBarBox',
      {
        defaultConfig: {
          name: 'NTitleSystem',
          id: 'application-title',
          config: { join: {}, config: styled('content_default', { title: '填写申请' }, {}) },
        },
        scrollConfig: { name: '', config: null },
      },
    ],
  ]),
  view: boxes([
    title('申请资料', '资料只用于审核'),
    field('VCustomFormInput', '姓名', { placeholder: '请输入真实姓名', maxLength: 20 }),
    field('VCustomFormTel', '联系电话', { placeholder: '审核结果会发到这里' }),
    field('VCustomFormIdentity', '身份证号', { placeholder: '请输入身份证号' }),
    field('VCustomFormCitySelector', '所在地区', { placeholder: '请选择', level: 'region', ...mark }),
    field('VCustomFormDropdown', '从事行业', {
      placeholder: '请选择',
      formItemOptions: ['零售', '餐饮', '教育', '其他'].map(label => ({ label })),
      ...mark,
    }),
    field('VCustomFormDateSelector', '入行时间', { placeholder: '请选择', formItemRequired: false, ...mark }),
    field('VCustomFormTimeSelector', '方便接听', { placeholder: '请选择', formItemRequired: false, ...mark }),
    field('VCustomFormRadio', '每周能投入', {
      formItemOptions: ['不到 5 小时', '5 到 20 小时', '20 小时以上'].map((label, id) => ({ id, label })),
    }),
    field('VCustomFormCheckbox', '推广渠道', {
      placeholder: '（可多选）',
      formItemRequired: false,
      formItemOptions: ['朋友圈', '社群', '线下门店', '短视频'].map((label, id) => ({ id, label, selected: id === 0 })),
    }),
    field('VCustomFormPictureUpload', '资质图片', { count: 3, formItemRequired: false }, below),
    field(
      'VCustomFormTextarea',
      '自我介绍',
      { placeholder: '做过什么，打算怎么做', maxLength: 300, formItemRequired: false },
      below,
    ),
    agree,
    submit,
  ]),
}
