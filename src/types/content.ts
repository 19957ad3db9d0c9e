/** What members publish: seed-grass videos and posts, and short videos. */

export interface contentAuthor {
  id: number
  nickName: string
  icon: string
  /** 0: the asking member doesn't follow the author. Seed grass only. */
  care?: number
}

export interface contentGoods {
  productId: number
  productName: string
  albumUrl: string
  activityPrice: number | string
  salePrice?: number | string
  costPrice?: number | string
}

/** One item as lists answer it. */
export interface contentCard {
  id: number
  /** 0: a video, 1: a post with pictures. Short videos have none. */
  type?: number
  cover: string
  width?: number | string
  height?: number | string
  /** Of a video. */
  desc?: string
  /** Of a post. */
  title?: string
  member?: contentAuthor
  love_num?: number | string
}

/** One item as its own page shows it. */
export interface videoRecord extends contentCard {
  url: string
  seconds: number | string
  is_love: number
  product?: contentGoods
  /** The item after this one in the full-screen feed; 0 or less: none. */
  next_id: number
  /** 1: a short video starts again after its end. */
  is_loop?: number
  objectFit?: string
}

export interface postReply {
  nick_name: string
  icon: string
  /** In seconds. */
  created_at: number
  content: string
}

export interface postComment extends postReply {
  id: number
  replay?: postReply[]
}

export interface postRecord extends videoRecord {
  content: string
  images: string[]
  comment: postComment[]
}

/** A text with pictures or a video, for members to pass on. */
export interface materialPost {
  id: number
  /** 0: with a video, 1: with pictures. */
  type: number
  content: string
  url?: string
  cover?: string
  image_list?: string[]
  /** In seconds. */
  created_at: number
  /** In feeds only. */
  member?: contentAuthor
  goods?: contentGoods | null
  /** 0: not published, for the reason in `status_desc`. */
  status?: number
  status_desc?: string
}

export interface contentCategory {
  id: number
  name: string
}

/** A goods that may be linked to what a member publishes. */
export interface relatedGoodsItem {
  id: number
  /** The goods itself, which several groups may hold. */
  goods_id?: number
  /** What the publisher earns with it. */
  bonus: number | string
  goods?: { productName: string; albumUrl: string; activityPrice: number | string; orderSales: number | string }
}

/** One of an author's works. */
export interface contentWork {
  id: number
  type?: number
  cover: string
  love_num: number | string
  /** 1: published; else `status_desc` says how it stands. */
  status: number
  status_desc: string
}

/** Something that an author likes. */
export interface contentLike {
  video_id: number
  video?: Pick<contentCard, 'type' | 'cover' | 'love_num'>
}

export interface contentFollow {
  member?: contentAuthor
  /** They follow each other. */
  care: number | boolean
}

export interface authorBoard {
  member?: { icon: string; nickName: string; memberCode: string }
  love_sum: number | string
  /** Seed grass: authors followed, followers, and -1 for the asking member, 1 followed, 3 following each other. */
  care_num?: number
  be_care_num?: number
  care_status?: number
  /** Short videos: works, and items liked. */
  video_total?: number
  love_count?: number
}

/** Whether the member may publish: 1 yes, 0 no, for the reason in `msg`. */
export interface publishPermission {
  status: number
  msg: string
}
