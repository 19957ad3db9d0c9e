import type { Hono } from 'hono'
import type { userInfo } from '@/types/member'
import type { Account, DemoRecords, Way } from './records'

export interface Call {
  records: DemoRecords
  /** Fields of the address: which page of a list is asked for. */
  query: { pageNum?: unknown; pageSize?: unknown }
  /** Where the caller reached the platform. */
  origin: string
  header(name: string): string
  /** Whose token the call is made with. */
  account?: Account
  /** Who is logged in, also on a call that needs no login. */
  visitor?: Account
}

export interface MemberCall extends Call {
  account: Account
  member: userInfo & { memberCode: string }
}

/** Lets a call through, with what the service may then rely on, or refuses it. */
export type Access<Given extends Call> = (call: Call) => Given

export interface Service {
  domain: string
  path: string
  answer(call: Call, data: unknown): unknown
}

/** What one file under `areas` adds to the platform. */
export interface Area {
  /** The area's records as they are when the platform starts. Those of the other areas are there to build on. */
  records?: (others: DemoRecords) => Partial<DemoRecords>
  /** What happened before the platform started, told with the same functions that the services use. */
  seed?(records: DemoRecords): void
  services: Service[]
  /** What has come about since the last call, by itself or through other areas. Runs before every answer. */
  follow?(records: DemoRecords): void
  /** Code of a programme that pays members. It gets a card in the income centre. */
  earns?: string
  /** Where members find what the area adds. */
  ways?: Way[]
  /** Web pages of their own, outside the app. */
  site?(app: Hono, records: DemoRecords): void
}

export class Refusal extends Error {
  constructor(
    message: string,
    readonly code: string,
  ) {
    super(message)
  }
}

/** The member reads the message. The app itself acts on "401" (log in), "403" (not opened) and "501" (tell, go back). */
export function refuse(message: string, code = '400'): never {
  throw new Refusal(message, code)
}

export const anyone: Access<Call> = call => call

export const signedIn: Access<MemberCall> = call => {
  const account = call.account ?? refuse('请重新登录', '401')
  return { ...call, account, member: account.member }
}

/** `answer` gets the call and the body that the app sends; what it returns is the answer's `data`. */
export function service<Given extends Call, Data>(
  path: string,
  access: Access<Given>,
  answer: (call: Given, data: Data) => unknown,
): Service {
  return { domain: 'APP_MAIN_DOMAIN', path, answer: (call, data) => answer(access(call), data as Data) }
}

/** Makes services for members whose paths begin alike. */
export const inBase =
  (base: string) =>
  <Data>(path: string, answer: (call: MemberCall, data: Data) => unknown) =>
    service(`${base}${path}`, signedIn, answer)

/** The services of a programme's own domain. */
export const inDomain = (domain: string, services: Service[]) => services.map(one => ({ ...one, domain }))

/** The page of `rows` that the address asks for. Services that read it among their fields hand those in as the query. */
export function paged<Row>(rows: Row[], { query }: Pick<Call, 'query'>) {
  const [pageNum, pageSize] = [Number(query.pageNum), Number(query.pageSize)]
  if (!(pageNum >= 1 && pageSize >= 1)) refuse('缺少分页参数 pageNum、pageSize')
  const from = (pageNum - 1) * pageSize
  return {
    list: rows.slice(from, from + pageSize),
    total: rows.length,
    totalPage: Math.ceil(rows.length / pageSize),
  }
}
