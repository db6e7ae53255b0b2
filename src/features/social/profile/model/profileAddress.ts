import type { UserId } from '#/foundation/api/records/common'

/** The last part of a profile's address. */
const PROFILE_TAB_PATHS = ['app', 'post', 'favorite-app', 'favorite-post', 'drafts'] as const
export type ProfileTabPath = (typeof PROFILE_TAB_PATHS)[number]

const ADDRESS = /\/user\/(\d{19})(?:\/([^/]*))?/

interface ProfileAddress {
  userId: UserId
  /** Empty when the address names no part. */
  tab: string
}

/** Whose profile a path names, with or without a language before it. */
export function parseProfileAddress(path: string): ProfileAddress | undefined {
  const [isFound, userId, tab = ''] = ADDRESS.exec(path) ?? []
  return isFound ? { userId, tab } : undefined
}

/** Nobody but its owner sees the drafts of a profile, and some parts do not exist. */
export function isTabOpen(tab: string, isVisitor: boolean): boolean {
  if (tab === 'drafts') return !isVisitor
  return tab === '' || PROFILE_TAB_PATHS.some(known => known === tab)
}
