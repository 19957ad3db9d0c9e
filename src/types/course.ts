/** Courses that the mall sells, and their chapters. */

export interface courseChapter {
  id: number | string
  name: string
  /** 0 video, 1 audio, 2 text. */
  type: number
  /** 1: free for everybody, 0: paid for. */
  is_gratis?: number
  /** 1: the beginning may be tried. */
  is_try?: number
  /** How much of it, in seconds; nothing sets no limit. */
  try_duration?: number | string
  /** Of a video. */
  cover?: string
  /** The address of a film or recording, or the text as HTML. */
  upload_content?: string
}

export interface courseReview {
  member?: { icon?: string; name?: string } | null
  /** As the member reads it. */
  created_at?: string
  /** Stars, up to 5. */
  score?: number
  content?: string
}

/** A course as lists answer it. */
export interface courseCard {
  id: number | string
  image?: string[]
  name: string
  introduce?: string
  price?: number | string
  /** How many have bought it. */
  order_count?: number | string
}

export interface courseRecord extends courseCard {
  /** In seconds. */
  created_at?: number
  /** As HTML. */
  description?: string
  /** 1: the asking member has bought it. */
  buy?: number
  /** The goods that it is sold as. */
  product_id?: number | string
  product?: { skuStockLst?: { id: number | string }[] }
  chapter?: courseChapter[]
  evaluate?: courseReview[]
}
