/** How far a member has come in signing up with the flexible-employment service: as a person, or as a business of one. */
export interface employedType {
  employedType: 'personal' | 'individual'
  personalStatus?: number
  individualStatus?: number
}

/** What has become of the registration of a business. */
export interface employedExamination {
  /** 1 under review, 2 in progress, 3 done, 4 failed, 6 failed, may be tried again. */
  code: number
  /** Why it failed. */
  data?: { msg?: string }
}
