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
}: Profile): requestOptions => ({
  url: 'mall-portal-api/api/member/info/updateMemberMa',
  data: { avatarUrl, city, country, gender, language, nickName, province },
})
