/*
 * Gathers what a shared profile says about itself, and shares it as a poster. The description is
 * built from the profile store plus one request for the number of posts, and the screenshot poster
 * uses it too.
 */
import { useState } from 'react'
import { createShareActions } from '#/domain/share/createShareActions'
import type { ShareSubject } from '#/domain/share/shareRecords'
import { postApi } from '#/foundation/api/postApi'
import { i18n } from '#/foundation/i18n/i18n'
import { resolveAvatarUrl } from '#/ui-kit/media/resolveAvatarUrl'
import { type PersonalState, sumLikes } from '../store/PersonalState'
import { usePersonalStore } from '../store/usePersonalStore'

/** What the link to a profile and its poster say. */
export async function describeProfile({ initInfo, dataBanner }: PersonalState): Promise<ShareSubject> {
  const { userId = '', userName = '', userImage, introduce } = initInfo.currentUserInfo
  // Only the total is read, so one post is enough. A failed request leaves the total undefined and
  // does not stop the sharing.
  const posts = userId ? await postApi.getPostHome({ userId, pageSize: 1 }).catch(() => undefined) : undefined
  const avatarUrl = resolveAvatarUrl(userImage) ?? ''
  // Until the banner has loaded, the counts of apps and likes are undefined and not 0. Afterwards
  // 4 likes of apps and 3 of posts give 7.
  return {
    shareOrigin: 'profile',
    userId,
    name: userName,
    desc: introduce || i18n.get('PersonalCenter_Profile_Introduction'),
    imageSrc: avatarUrl,
    avatarUrl,
    postTotal: posts?.data?.page.total,
    apps: dataBanner?.publishedFilterTotal,
    likes: dataBanner && sumLikes(dataBanner),
  }
}

/** Shares the profile on the screen, once at a time. */
export function useProfileShare() {
  const store = usePersonalStore()
  const [isSharing, setIsSharing] = useState(false)

  async function share() {
    // The store is read at the press and not at the render, so an owner who has loaded in between
    // counts.
    if (isSharing || !store.getState().initInfo.currentUserInfo.userId) return
    setIsSharing(true)
    const profile = await describeProfile(store.getState())
    await createShareActions().sharePersonalPage({ ...profile, shareWay: 'poster' })
    setIsSharing(false)
  }

  return { isSharing, share }
}
