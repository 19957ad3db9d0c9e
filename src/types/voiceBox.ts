import type { Flag } from './member'

/** What tells a store aloud that money came in. */
export interface voiceBoxDevice {
  id: number
  /** Of a speaker. */
  deviceId?: string
  /** Empty for the usual words. */
  broadcastContent?: string
  /** Of a phone with the broadcast app. */
  deviceToken?: string
  isOpenVoice?: Flag
}
