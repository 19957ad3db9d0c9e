import { memberService } from '@/components/account/services'
import type { requestOptions } from '@/libs/http/types'
import type { Profile } from '@/runtime/services'

/** The platform takes over who the member is at WeChat. */
export const profileRequest = ({
  avatarUrl,
  city,
  country,
  gender,
  language,
  nickName,
  province,
}: Profile): requestOptions =>
  memberService('updateMemberMa', { avatarUrl, city, country, gender, language, nickName, province })
