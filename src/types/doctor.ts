/** Doctors who sell consultations, and the departments of a hospital that they belong to. */

export interface doctorDepartment {
  id: number | string
  name: string
  img?: string
}

export interface consultationHome {
  banner_img?: string
  departments?: doctorDepartment[]
  /** What patients agree to, as HTML. */
  consulting_protocol?: string
}

/** A doctor as the list of a department has them. */
export interface doctorRecord {
  id: number | string
  name: string
  picture?: string
  /** 0: offline. */
  online_status: number
  /** In km. */
  distance?: number | string
  position?: string
  hospital_name?: string
  hospital_level?: string
  content?: string
}

export interface doctorService {
  product_id: number | string
  name: string
  thumb?: string
  salePrice?: number | string
}

/** A doctor's own page. */
export interface doctorGoodsInfo extends Pick<doctorRecord, 'name' | 'picture' | 'content'> {
  /** A link as JSON. */
  service_protocol?: string
  product_1?: doctorService
  product_2?: doctorService
}

/** An order that a doctor was consulted by, in the doctor's own list. */
export interface doctorOrder {
  id: number | string
  order_no: string
  album_url?: string
  product_name: string
  pay_amount: number | string
  /** 1: written off. */
  verify_status: number
}

export interface doctorOrderDetail {
  order_no: string
  order_type?: string
  pay_type?: string
  /** Both in seconds. */
  created_at?: number
  payment_time?: number
  product_amount?: string
  total_amount?: string
  pay_amount?: string
  verify_status: number
  product?: { name: string; thumb?: string; salePrice?: number | string; buy_num?: number }
}
