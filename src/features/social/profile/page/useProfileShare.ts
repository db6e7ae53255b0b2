import { useState } from 'react'
import { createShareActions } from '#/domain/share/createShareActions'
import type { ShareSubject } from '#/domain/share/shareRecords'
import { i18n } from '#/foundation/i18n/i18n'
import { resolveAvatarUrl } from '#/ui-kit/media/resolveAvatarUrl'
import { type PersonalState, sumLikes } from '../store/PersonalState'
import { usePersonalStore } from '../store/usePersonalStore'

/** What the link to a profile and its poster say. */
export function describeProfile({ initInfo, dataBanner }: PersonalState): ShareSubject {
  const { userId = '', userName = '', userImage, introduce } = initInfo.currentUserInfo
  const avatarUrl = resolveAvatarUrl(userImage) ?? ''
  return {
    shareOrigin: 'profile',
    userId,
    name: userName,
    desc: introduce || i18n.get('PersonalCenter_Profile_Introduction'),
    imageSrc: avatarUrl,
    avatarUrl,
    apps: dataBanner?.publishedFilterTotal,
    followers: dataBanner?.followerTotal,
    likes: dataBanner && sumLikes(dataBanner),
  }
}

/** Shares the profile on the screen, once at a time. */
export function useProfileShare() {
  const store = usePersonalStore()
  const [isSharing, setIsSharing] = useState(false)

  async function share() {
    const profile = describeProfile(store.getState())
    if (isSharing || !profile.userId) return
    setIsSharing(true)
    await createShareActions().sharePersonalPage({ ...profile, shareWay: 'poster' })
    setIsSharing(false)
  }

  return { isSharing, share }
}
