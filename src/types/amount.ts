/** A sum or a count. Services write both as a number or as text. */
export type amount = number | string
