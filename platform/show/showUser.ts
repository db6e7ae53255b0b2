/*
 * Turns a stored user into records of growing detail. showBrief is the base that the others
 * spread: showAuthor adds how viewer and user follow each other, and showPublicUser adds the
 * introduction and membership to that. showUserInfo goes its own way from the brief and includes
 * email and phone, so it fits only the account's own user.
 */
import type { Author, FollowType, PublicUser, UserBrief, UserInfo } from '#/foundation/api/records/people'
import type { User } from '../keeping/World'
import type { Platform } from '../Platform'
import { COUNTRIES } from '../store/localPrices'
import { isInTrial } from '../users/rights'

/**
 * A country that isn't listed here gives an empty list in showUserInfo.
 */
const COUNTRY_LANGUAGES: Record<string, string[]> = {
  BR: ['pt_BR'],
  CN: ['zh_CN'],
  DE: ['de_DE'],
  ID: ['id_ID'],
  JP: ['ja_JP'],
  KR: ['ko_KR'],
  MA: ['ar_SA'],
  MX: ['es_MX'],
  TH: ['th_TH'],
  TR: ['tr_TR'],
  VN: ['vi_VN'],
}

export function showBrief(user: User | undefined): UserBrief {
  // Callers may pass the result of a lookup as it is: a missing user becomes an empty brief
  // instead of an error.
  if (!user) return { userId: '', userName: '', userImage: '-' }
  return { userId: user.id, userName: user.name, userImage: user.image }
}

/** How two users follow each other, as `viewer` sees it. */
export function relate(viewer: User | undefined, user: User | undefined): FollowType {
  if (!viewer || !user || viewer.id === user.id) return 0
  const followsMe = user.follows.includes(viewer.id)
  const isFollowed = viewer.follows.includes(user.id)
  // 30 means both follow each other, 20 that only the viewer follows, 10 that only the other one
  // does. Strangers, a missing side and oneself give 0.
  if (followsMe && isFollowed) return 30
  return isFollowed ? 20 : followsMe ? 10 : 0
}

export function showAuthor(user: User | undefined, viewer: User | undefined): Author {
  // Nobody can follow themselves or a missing user. Without a viewer, following a known user is
  // not forbidden here.
  return {
    ...showBrief(user),
    followType: relate(viewer, user),
    forbiddenFollow: !user || viewer?.id === user.id,
  }
}

export function showPublicUser(user: User, viewer: User | undefined): PublicUser {
  const userMember = { paidVip: user.plan.exist || user.isPaidMember, freeTrailVip: isInTrial(user) }
  return { ...showAuthor(user, viewer), introduce: user.introduce, userMember }
}

/**
 * Adds a stored number to the followers found in the world: 120 others and 3 users who follow make
 * 123. Each call walks through all users.
 */
export function countFollowers({ world }: Platform, user: User): number {
  return (
    user.otherFollowers + Object.values(world.users).filter(({ follows }) => follows.includes(user.id)).length
  )
}

export function showUserInfo({ world, store }: Platform, user: User): UserInfo {
  // Whoever signs in lives where the tester has put the store.
  const { country } = store.manners
  const countryId = COUNTRIES[country].id ?? country
  // appTotal counts only apps in state 10, while workTotal counts all posts of the user.
  return {
    ...showBrief(user),
    tourist: user.tourist,
    introduce: user.introduce,
    email: user.email,
    phone: user.phone,
    createDate: user.createDate,
    invitationCode: user.invitationCode,
    appTotal: Object.values(world.apps).filter(({ userId, state }) => userId === user.id && state === 10)
      .length,
    workTotal: Object.values(world.posts).filter(({ userId }) => userId === user.id).length,
    whiteType: user.whiteType,
    annex: { countryId },
    curReqInfo: { countryId, countrySupportLanguageList: COUNTRY_LANGUAGES[country] ?? [] },
  }
}
