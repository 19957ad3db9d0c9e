import type { Tone } from '../pictures/photo'
import type { Thing } from '../pictures/things'

/** Values of an option. Colours name how far they turn the picture's own colours. */
export type Choices = string[] | Record<string, number>

export interface GoodsSeed {
  name: string
  subTitle: string
  price: number
  /** The price before, if the goods is reduced. */
  before?: number
  thing: Thing
  options: Record<string, Choices>
}

export interface GroupSeed {
  name: string
  tone: Tone
  /** What the goods are made of, come from and so on. */
  attributes: Record<string, string>
  children: { name: string; thing: Thing; goods: GoodsSeed[] }[]
}

const goods = (
  thing: Thing,
  name: string,
  subTitle: string,
  price: number,
  before?: number,
  options: Record<string, Choices> = {},
): GoodsSeed => ({ thing, name, subTitle, price, before, options })

const shoes = ['36', '37', '38', '39', '40', '41', '42']
const clothes = ['S', 'M', 'L', 'XL']
const packs = ['1 份', '2 份装', '3 份装']

/** What the mall sells. */
export const groups: GroupSeed[] = [
  {
    name: '鞋靴',
    tone: 'sky',
    attributes: { 适用季节: '四季', 鞋底材质: '防滑橡胶', 售后服务: '七天无理由退换' },
    children: [
      {
        name: '运动鞋',
        thing: 'sneaker',
        goods: [
          goods('sneaker', '云感轻跑鞋 透气网面缓震回弹', '一脚踩进云里，日常五公里不累脚', 329, 459, {
            颜色: { 丁香紫: 0, 湖水蓝: -65, 樱花粉: 65 },
            尺码: shoes,
          }),
        ],
      },
      {
        name: '徒步轮滑',
        thing: 'hiking-boot',
        goods: [
          goods('hiking-boot', '山野徒步靴 防泼水耐磨高帮', '雨天山路也踏实', 468, 599, { 尺码: shoes }),
          goods('roller-skate', '双排轮滑鞋 成人初学款', '复古配色，周末一起去滑行', 399, undefined, { 尺码: shoes }),
        ],
      },
      {
        name: '单鞋高跟',
        thing: 'flat',
        goods: [
          goods('flat', '软底芭蕾单鞋 可折叠通勤', '放进包里也不占地方', 159, 229, {
            颜色: { 海军蓝: 0, 莓果红: 140 },
            尺码: shoes.slice(0, 5),
          }),
          goods('heel', '丝绒红细跟鞋 7 厘米', '舒适楦型，久站不挤脚', 299, 428, { 尺码: shoes.slice(0, 5) }),
        ],
      },
      {
        name: '皮鞋',
        thing: 'leather-shoe',
        goods: [goods('leather-shoe', '头层牛皮系带皮鞋 商务百搭', '越穿越合脚', 519, 699, { 尺码: shoes.slice(3) })],
      },
      {
        name: '凉鞋',
        thing: 'sandal',
        goods: [goods('sandal', '夏日一字带凉拖 粗跟稳稳走', '轻便不磨脚', 139, 199, { 尺码: shoes.slice(0, 5) })],
      },
      {
        name: '靴子',
        thing: 'boot',
        goods: [goods('boot', '复古圆头中筒靴 加绒保暖', '显腿直的小心机', 368, 498, { 尺码: shoes.slice(0, 5) })],
      },
    ],
  },
  {
    name: '服饰',
    tone: 'peach',
    attributes: { 面料: '亲肤棉混纺', 版型: '宽松合身', 洗涤方式: '30℃ 以下轻柔机洗' },
    children: [
      {
        name: '外套',
        thing: 'coat',
        goods: [goods('coat', '燕麦色双排扣风衣 中长款', '通勤休闲都好搭', 459, 689, { 尺码: clothes })],
      },
      {
        name: 'T 恤',
        thing: 't-shirt',
        goods: [
          goods('t-shirt', '重磅纯棉短袖 T 恤 撞色条纹', '洗不变形，领口不松垮', 79, 129, {
            颜色: { 青柠绿: 0, 晴空蓝: 110, 蜜桃粉: -110 },
            尺码: clothes,
          }),
        ],
      },
      {
        name: '衬衫上衣',
        thing: 'blouse',
        goods: [
          goods('blouse', '法式泡泡袖上衣 轻盈雪纺', '温柔不挑人', 119, 169, { 尺码: clothes }),
          goods('shirt', '免烫条纹衬衫 附领带', '早上多睡十分钟', 189, 259, { 尺码: clothes }),
        ],
      },
      {
        name: '裙装',
        thing: 'dress',
        goods: [
          goods('dress', '收腰吊带连衣裙 度假风', '转一圈就是夏天', 229, 329, {
            颜色: { 深海蓝: 0, 玫瑰红: 140, 森林绿: -80 },
            尺码: clothes,
          }),
        ],
      },
      {
        name: '裤装',
        thing: 'jeans',
        goods: [
          goods('jeans', '高腰直筒牛仔裤 微弹', '显高显瘦，坐下不勒肚子', 169, 239, { 尺码: clothes }),
          goods('shorts', '速干运动短裤 带内衬', '跑步游泳都能穿', 69, 99, { 尺码: clothes }),
        ],
      },
      {
        name: '围巾帽袜',
        thing: 'scarf',
        goods: [
          goods('scarf', '羊毛混纺围巾 加厚保暖', '一条陪你过冬天', 129, 199, {
            颜色: { 正红: 0, 雾紫: -60, 墨绿: 150 },
          }),
          goods('sun-hat', '草编遮阳帽 大檐防晒', '可折叠，出游不占行李', 59, 89),
          goods('cap', '水洗棉棒球帽 可调节', '素颜出门的好朋友', 49, 69, { 颜色: { 天蓝: 0, 橘红: 170 } }),
          goods('socks', '精梳棉中筒袜 5 双装', '吸汗不闷，抗菌防臭', 39, 59),
        ],
      },
    ],
  },
  {
    name: '箱包',
    tone: 'rose',
    attributes: { 材质: '耐磨防泼水面料', 内部结构: '主袋 + 拉链暗袋', 保修: '一年' },
    children: [
      {
        name: '手提包',
        thing: 'handbag',
        goods: [goods('handbag', '拼色托特手提包 大容量通勤', '装得下电脑，也装得下好心情', 369, 529)],
      },
      {
        name: '小方包',
        thing: 'purse',
        goods: [
          goods('purse', '复古扣小方包 零钱口红刚好', '小巧不单薄', 99, 149, { 颜色: { 石榴红: 0, 薰衣草紫: -70 } }),
        ],
      },
      {
        name: '手拿包',
        thing: 'clutch',
        goods: [goods('clutch', '软糯云朵手拿包', '约会聚餐都合适', 129, 179)],
      },
      {
        name: '双肩包',
        thing: 'backpack',
        goods: [
          goods('backpack', '轻量双肩包 透气背负', '上学通勤短途游，一只就够', 189, 269, {
            颜色: { 莓红: 0, 松石绿: 180 },
          }),
        ],
      },
      {
        name: '行李箱',
        thing: 'suitcase',
        goods: [
          goods('suitcase', '静音万向轮行李箱 TSA 密码锁', '小身材能登机', 399, 599, {
            尺寸: ['20 寸', '24 寸', '28 寸'],
          }),
        ],
      },
      {
        name: '公文包',
        thing: 'briefcase',
        goods: [goods('briefcase', '头层牛皮公文包 14 寸', '重要的会，体面地去', 689, 899)],
      },
    ],
  },
  {
    name: '美妆护肤',
    tone: 'rose',
    attributes: { 适用肤质: '各种肤质', 保质期: '3 年', 产地: '中国' },
    children: [
      {
        name: '口红',
        thing: 'lipstick',
        goods: [
          goods('lipstick', '丝绒雾面口红 显白不拔干', '一支提亮整天的好气色', 89, 139, {
            色号: { '正红 01': 0, '豆沙 02': -18, '枫叶 03': 24 },
          }),
        ],
      },
      {
        name: '美甲',
        thing: 'nail-polish',
        goods: [goods('nail-polish', '水性指甲油 可撕拉无异味', '五分钟换个好心情', 29, 45)],
      },
      {
        name: '化妆镜',
        thing: 'mirror',
        goods: [goods('mirror', '花边台式化妆镜', '梳妆台上的小风景', 69, 99)],
      },
      {
        name: '沐浴护理',
        thing: 'lotion',
        goods: [
          goods('lotion', '氨基酸身体乳 玫瑰香 300ml', '洗完澡抹一抹，软软香香', 59, 88, { 规格: packs }),
          goods('soap', '手工冷制皂 樱花精油', '泡沫绵密，洗后不紧绷', 25, 39, { 规格: packs }),
        ],
      },
      {
        name: '口腔护理',
        thing: 'toothbrush',
        goods: [goods('toothbrush', '软毛护龈牙刷 4 支装', '一家人的量', 19.9, 32)],
      },
      {
        name: '美发',
        thing: 'comb',
        goods: [goods('comb', '防静电宽齿梳', '卷发直发都不打结', 25, 35)],
      },
    ],
  },
  {
    name: '钟表饰品',
    tone: 'lilac',
    attributes: { 材质: '316L 不锈钢 / 925 银', 包装: '礼盒装，附手提袋', 保修: '一年' },
    children: [
      {
        name: '手表',
        thing: 'watch',
        goods: [
          goods('watch', '星空蓝石英手表 夜光防水', '简单耐看，送礼不出错', 459, 599, {
            颜色: { 星空蓝: 0, 松绿: -80 },
          }),
        ],
      },
      {
        name: '闹钟',
        thing: 'alarm-clock',
        goods: [goods('alarm-clock', '复古双铃闹钟 静音走时', '比手机管用的起床帮手', 69, 99)],
      },
      {
        name: '戒指',
        thing: 'ring',
        goods: [goods('ring', '海蓝锆石戒指 开口可调', '把一小片海戴在手上', 199, 299)],
      },
      {
        name: '手串',
        thing: 'beads',
        goods: [goods('beads', '天然菩提手串 静心', '越盘越温润', 128, 168)],
      },
      {
        name: '太阳镜',
        thing: 'sunglasses',
        goods: [goods('sunglasses', '偏光太阳镜 防紫外线', '开车出游都清晰', 159, 239)],
      },
      {
        name: '眼镜',
        thing: 'glasses',
        goods: [goods('glasses', '防蓝光平光镜 超轻镜框', '对着屏幕也不累', 99, 149)],
      },
    ],
  },
  {
    name: '新鲜水果',
    tone: 'mint',
    attributes: { 储存方式: '冷藏 0-4℃', 发货时间: '48 小时内', 售后服务: '坏果包赔' },
    children: [
      {
        name: '草莓',
        thing: 'strawberry',
        goods: [goods('strawberry', '丹东红颜草莓 现摘现发', '咬一口就爆汁', 49.9, 69, { 规格: packs })],
      },
      {
        name: '桃子樱桃',
        thing: 'peach',
        goods: [
          goods('peach', '阳山水蜜桃 软糯多汁', '撕皮就能吃', 58, 79, { 规格: packs }),
          goods('cherry', '大连美早樱桃 2 斤', '个大核小，脆甜', 78, 108, { 规格: packs }),
        ],
      },
      {
        name: '葡萄',
        thing: 'grapes',
        goods: [goods('grapes', '云南夏黑葡萄 无籽', '一口一个不吐籽', 36.8, 49, { 规格: packs })],
      },
      {
        name: '西瓜',
        thing: 'watermelon',
        goods: [goods('watermelon', '麒麟西瓜 皮薄沙瓤', '冰一冰更好吃', 39.9, 55)],
      },
      {
        name: '热带水果',
        thing: 'mango',
        goods: [
          goods('mango', '海南贵妃芒 树上熟 5 斤', '香甜细腻没有丝', 42, 59, { 规格: packs }),
          goods('pineapple', '徐闻菠萝 免泡盐水', '削好就能吃', 29.9, 39.9),
          goods('avocado', '即食牛油果 6 枚', '早餐抹面包正好', 45, 62),
          goods('coconut', '海南椰青 开盖即饮 3 个', '清甜椰子水', 33, 46),
        ],
      },
      {
        name: '猕猴桃',
        thing: 'kiwi',
        goods: [goods('kiwi', '陕西翠香猕猴桃 12 枚', '一勺挖着吃', 35, 48, { 规格: packs })],
      },
    ],
  },
  {
    name: '零食烘焙',
    tone: 'lemon',
    attributes: { 保质期: '见包装', 储存方式: '阴凉干燥处', 配料: '无额外添加防腐剂' },
    children: [
      {
        name: '饼干',
        thing: 'cookie',
        goods: [goods('cookie', '黄油巧克力豆曲奇 手工罐装', '酥到掉渣', 32.8, 45, { 规格: packs })],
      },
      {
        name: '糖果巧克力',
        thing: 'chocolate',
        goods: [
          goods('chocolate', '72% 黑巧克力 丝滑微苦', '下午三点的一小块快乐', 26, 36, { 规格: packs }),
          goods('lollipop', '彩虹水果棒棒糖 12 支', '大人小孩都爱', 15.9, 22),
        ],
      },
      {
        name: '坚果炒货',
        thing: 'peanut',
        goods: [goods('peanut', '五香带壳花生 现炒', '追剧停不下来', 12.9, 18, { 规格: packs })],
      },
      {
        name: '蛋糕',
        thing: 'cake',
        goods: [goods('cake', '草莓奶油蛋糕 动物奶油', '当天现做，冷链到家', 88, 118, { 尺寸: ['6 寸', '8 寸'] })],
      },
      {
        name: '中式糕点',
        thing: 'mooncake',
        goods: [goods('mooncake', '广式月饼礼盒 8 枚', '蛋黄莲蓉，团圆的味道', 128, 198)],
      },
      {
        name: '面包甜点',
        thing: 'bread',
        goods: [
          goods('bread', '全麦吐司 无蔗糖', '健身早餐好搭档', 18.8, 26),
          goods('doughnut', '巧克力甜甜圈 4 枚', '圆圆满满的甜', 28, 36),
        ],
      },
    ],
  },
  {
    name: '茶酒饮品',
    tone: 'cream',
    attributes: { 储存方式: '避光阴凉', 产地: '中国', 发票: '支持开票' },
    children: [
      {
        name: '茶叶',
        thing: 'tea',
        goods: [goods('tea', '明前龙井 2 两罐装', '豆香清雅，回甘悠长', 168, 238, { 规格: packs })],
      },
      {
        name: '茶具',
        thing: 'teapot',
        goods: [goods('teapot', '手绘陶瓷茶壶 600ml', '一壶好茶，慢慢喝', 99, 139)],
      },
      {
        name: '咖啡奶茶',
        thing: 'coffee',
        goods: [
          goods('coffee', '中烘意式拼配咖啡豆 454g', '坚果与可可的香气', 69, 89, { 研磨: ['不研磨', '手冲', '意式'] }),
          goods('milk-tea', '黑糖珍珠奶茶 6 杯装', '在家也能喝到店里的味道', 45, 59),
        ],
      },
      {
        name: '葡萄酒',
        thing: 'wine',
        goods: [
          goods('wine', '宁夏贺兰山干红 750ml', '莓果香，单宁柔和', 139, 199, { 规格: packs }),
          goods('champagne', '桃红起泡酒 低度微甜', '庆祝每一个小日子', 89, 129),
        ],
      },
      {
        name: '果汁',
        thing: 'juice',
        goods: [goods('juice', '苹果汁 NFC 鲜榨 12 盒', '只有苹果，没有别的', 49.9, 66)],
      },
      {
        name: '米酒',
        thing: 'sake',
        goods: [goods('sake', '桂花米酒 温润微甜', '小酌刚刚好', 58, 78)],
      },
    ],
  },
  {
    name: '数码电器',
    tone: 'stone',
    attributes: { 保修: '全国联保一年', 包装清单: '主机、说明书、数据线', 售后服务: '七天无理由退货' },
    children: [
      {
        name: '耳机',
        thing: 'headphones',
        goods: [goods('headphones', '头戴式降噪耳机 40 小时续航', '戴上，世界就安静了', 499, 699)],
      },
      {
        name: '音响',
        thing: 'radio',
        goods: [goods('radio', '复古蓝牙收音机', '早晨的第一首歌', 239, 329)],
      },
      {
        name: '相机',
        thing: 'camera',
        goods: [goods('camera', '复古微单相机 4K 视频', '随手一拍都是电影感', 3299, 3699)],
      },
      {
        name: '手机',
        thing: 'phone',
        goods: [
          goods('phone', '轻薄智能手机 12GB+256GB', '长续航，拍得清', 2199, 2599, { 内存: ['256GB', '512GB'] }),
          goods('power-bank', '20000 毫安充电宝 快充', '出门三天不焦虑', 129, 179),
        ],
      },
      {
        name: '电脑外设',
        thing: 'laptop',
        goods: [
          goods('laptop', '14 寸轻薄笔记本 高色域屏', '一公斤出头，背着不累', 4599, 5199, { 内存: ['512GB', '1TB'] }),
          goods('keyboard', '静音无线键盘 三设备切换', '办公室里的好邻居', 149, 199),
          goods('mouse', '人体工学无线鼠标', '握着就放松', 79, 109),
        ],
      },
      {
        name: '游戏',
        thing: 'gamepad',
        goods: [goods('gamepad', '无线游戏手柄 霍尔摇杆', '手感精准不漂移', 169, 229)],
      },
    ],
  },
  {
    name: '家居生活',
    tone: 'cream',
    attributes: { 材质: '环保材料', 配送: '大件送货上门', 售后服务: '质量问题包退换' },
    children: [
      {
        name: '沙发座椅',
        thing: 'sofa',
        goods: [
          goods('sofa', '布艺双人沙发 附落地灯', '周末就窝在这里', 1899, 2599),
          goods('chair', '实木餐椅 榫卯结构', '稳当耐用，越看越好看', 269, 369, { 规格: ['单把', '两把装'] }),
        ],
      },
      {
        name: '卧室',
        thing: 'bed',
        goods: [goods('bed', '软靠背储物床 1.5 米', '睡个好觉最重要', 2399, 3199)],
      },
      {
        name: '灯饰',
        thing: 'lamp',
        goods: [goods('lamp', '暖光灯泡 可调光 2 只', '给家里一点温柔的光', 29.9, 42)],
      },
      {
        name: '绿植鲜花',
        thing: 'plant',
        goods: [
          goods('plant', '小天堂鸟盆栽 含陶盆', '一周浇一次水就好', 68, 98),
          goods('bouquet', '混搭鲜花束 每周一花', '给平常日子一点颜色', 59, 79),
          goods('cactus', '仙人掌迷你盆栽', '工位上的小伙伴', 19.9, 29),
        ],
      },
      {
        name: '香薰',
        thing: 'candle',
        goods: [goods('candle', '大豆蜡香薰蜡烛 雪松', '点上，慢下来', 79, 109)],
      },
      {
        name: '收纳',
        thing: 'basket',
        goods: [goods('basket', '手编藤篮 野餐收纳', '装得下一个下午', 89, 119)],
      },
    ],
  },
  {
    name: '厨房餐具',
    tone: 'mint',
    attributes: { 材质: '食品级', 适用炉灶: '明火、电磁炉', 清洁方式: '可水洗' },
    children: [
      {
        name: '煎锅',
        thing: 'pan',
        goods: [goods('pan', '不粘平底煎锅 少油少烟', '煎蛋一滑就出锅', 129, 189, { 尺寸: ['24cm', '26cm', '28cm'] })],
      },
      {
        name: '炖锅',
        thing: 'pot',
        goods: [goods('pot', '珐琅炖锅 3.5L', '小火慢炖出好味', 299, 429)],
      },
      {
        name: '刀具',
        thing: 'knife',
        goods: [goods('knife', '三德厨刀 锋利省力', '切番茄不流汁', 99, 149)],
      },
      {
        name: '餐盘',
        thing: 'plate',
        goods: [goods('plate', '骨瓷餐盘刀叉四件套', '在家也有仪式感', 89, 129)],
      },
      {
        name: '碗',
        thing: 'bowl',
        goods: [goods('bowl', '彩釉沙拉碗 附木勺', '水果沙拉都好看', 45, 65, { 颜色: { 宝蓝: 0, 苔绿: -80 } })],
      },
      {
        name: '筷子',
        thing: 'chopsticks',
        goods: [goods('chopsticks', '红檀木筷 10 双', '无漆无蜡更放心', 39, 56)],
      },
    ],
  },
  {
    name: '母婴玩具',
    tone: 'lemon',
    attributes: { 适用年龄: '3 岁以上', 材质: '无毒环保', 认证: '3C 认证' },
    children: [
      {
        name: '毛绒玩具',
        thing: 'teddy',
        goods: [goods('teddy', '抱抱小熊毛绒公仔', '软乎乎的睡前伙伴', 79, 118, { 尺寸: ['35cm', '50cm', '80cm'] })],
      },
      {
        name: '拼图',
        thing: 'puzzle',
        goods: [goods('puzzle', '风景拼图 500 片', '全家一起拼的周末', 39, 55)],
      },
      {
        name: '风筝玩偶',
        thing: 'kite',
        goods: [
          goods('kite', '彩虹三角风筝 附线轮', '有风就能飞', 35, 49),
          goods('doll', '手绘套娃 五层', '一层一层的惊喜', 88, 118),
        ],
      },
      {
        name: '奶瓶喂养',
        thing: 'baby-bottle',
        goods: [goods('baby-bottle', '宽口防胀气奶瓶 240ml', '仿母乳实感奶嘴', 69, 89)],
      },
      {
        name: '绘画',
        thing: 'palette',
        goods: [goods('palette', '水彩颜料套装 24 色', '小画家的第一盒颜料', 59, 82)],
      },
      {
        name: '绘本益智',
        thing: 'books',
        goods: [
          goods('books', '儿童科普绘本 全 6 册', '一百个为什么，慢慢讲', 99, 158),
          goods('abacus', '彩珠计算架', '数着数着就会了', 45, 62),
        ],
      },
    ],
  },
  {
    name: '运动户外',
    tone: 'sky',
    attributes: { 适用场景: '户外、健身', 材质: '耐磨耐用', 售后服务: '七天无理由退换' },
    children: [
      {
        name: '篮球足球',
        thing: 'basketball',
        goods: [
          goods('basketball', '7 号耐磨篮球 室内外通用', '手感软弹不打滑', 119, 159),
          goods('football', '5 号足球 机缝', '操场上的老朋友', 89, 119),
        ],
      },
      {
        name: '羽毛球',
        thing: 'badminton',
        goods: [goods('badminton', '碳素羽毛球拍 附球', '轻巧好上手', 139, 199, { 规格: ['单支', '双支装'] })],
      },
      {
        name: '乒乓球',
        thing: 'table-tennis',
        goods: [goods('table-tennis', '横拍乒乓球拍 双面反胶', '弧圈快攻都顺手', 79, 109)],
      },
      {
        name: '露营',
        thing: 'tent',
        goods: [goods('tent', '全自动帐篷 3-4 人 防雨', '三秒搭好，躺下看星星', 269, 399)],
      },
      {
        name: '骑行',
        thing: 'bicycle',
        goods: [goods('bicycle', '轻便城市自行车 24 寸', '骑着车去买花', 899, 1199)],
      },
      {
        name: '滑板',
        thing: 'skateboard',
        goods: [goods('skateboard', '七层枫木滑板 新手友好', '脚下生风', 179, 239)],
      },
    ],
  },
]
