import type { earner } from './income'

/** Who holds the agency of a region. */
export interface regionAgentRecord {
  member: earner
  /** How deep the region goes: 1 province, 2 city, 3 district, 4 street. */
  agent_type: number
  province?: string
  city?: string
  area?: string
  street?: string
  created_at?: string
}
