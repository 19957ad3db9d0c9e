/*
 * Gathers the utility modules twice, as named exports and spread into the one record `Utils`. In
 * the record a name that two modules share is taken from the module spread later.
 */
import * as check from './check'
import * as colour from './colour'
import * as data from './data'
import * as date from './date'
import * as decimal from './decimal'
import * as url from './url'
import * as validation from './validation'
import { vDefend } from './vDefend'

export * from './check'
export * from './colour'
export * from './data'
export * from './date'
export * from './decimal'
export * from './url'
export * from './validation'
export { vDefend }

/** All utilities in one record, as pages reach them through the facades. */
export const Utils = { ...data, ...decimal, ...date, ...colour, ...check, ...url, ...validation, vDefend }

/**
 * The type bears the same name as the constant, so one import of `Utils` serves both.
 */
export type Utils = typeof Utils
