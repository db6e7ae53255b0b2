/*
 * Translates the rows that answer the behaviour queries into named flags and counts. Each row is
 * matched by its action, and "is_read" rows also by the scene in their expression. The result is
 * partial and meant to be laid over the current flags, which are consulted only for those that
 * belong to the device. Level counts are read by a function of their own, so they can also be read
 * alone.
 */
import type { BehaviorRow } from '#/foundation/api/records/people'
import { CREATOR_NOTICE_SEEN, type ReadScene, readSceneOf } from './behaviorQueries'

/** What the user has seen and done, as far as screens ask for it. */
export type BehaviorFlags = {
  isClosedBuildUpgrade: boolean
  isPublishedImage: boolean
  isPublishedApp: boolean
  isRemixBootFinish: boolean
  isVideoNodeGuideFinish: boolean
  remixEnable: boolean
  generateSuccessCount: number
  likeTotal: number
  likeButtonBubbleIsRead: boolean
  likeTabbarPointIsRead: boolean
  likesGuideBubbleIsRead: boolean
  genVideoNewIsRead: boolean
  genVideoGuideIsRead: boolean
  cutoutNewIsRead: boolean
  generateButtonClickIsRead: boolean
  skipButtonClickIsRead: boolean
  fewerThanThreeIsRead: boolean
  creatorPopupRead: boolean
  hasExposedAppCommend: boolean
  hasExposedAppCommendPopup: boolean
  level1Count: number
  level2Count: number
  level3Count: number
  allCount: number
}

/**
 * Picks the names of all boolean flags, so a scene can't be mapped to a count by mistake.
 */
type ReadFlag = {
  [Name in keyof BehaviorFlags]: BehaviorFlags[Name] extends boolean ? Name : never
}[keyof BehaviorFlags]

/** Who has made this many results knows what apps do, and may make one. */
export const RUNS_BEFORE_REMIX = 3

/**
 * Partial, because some scenes are asked for without having a flag here; their rows are skipped.
 */
const FLAG_OF_SCENE: Partial<Record<ReadScene, ReadFlag>> = {
  like_botton_bubble: 'likeButtonBubbleIsRead',
  like_tabbar_point: 'likeTabbarPointIsRead',
  likes_guide_bubble: 'likesGuideBubbleIsRead',
  // The bubble itself reports under this name.
  like_guide_bubble: 'likesGuideBubbleIsRead',
  gen_video_new: 'genVideoNewIsRead',
  creator_onboarding_popup_show: 'creatorPopupRead',
  cutout_new: 'cutoutNewIsRead',
  gen_video_guide: 'genVideoGuideIsRead',
  generate_button_click: 'generateButtonClickIsRead',
  skip_button_click: 'skipButtonClickIsRead',
  fewer_than_three: 'fewerThanThreeIsRead',
  app_commend: 'hasExposedAppCommend',
  app_commend_popup: 'hasExposedAppCommendPopup',
}

/** These belong to the device: once seen here they stay seen, whoever signs in. */
export const DEVICE_FLAGS = [
  'generateButtonClickIsRead',
  'skipButtonClickIsRead',
  'fewerThanThreeIsRead',
] as const satisfies ReadFlag[]

const totalOf = (row?: BehaviorRow) => row?.totalValue ?? 0

export function readLevelCounts(rows: BehaviorRow[]): Partial<BehaviorFlags> {
  const counts: Partial<BehaviorFlags> = {}
  for (const row of rows) {
    if (row.action !== 'app_publish_success') continue
    // "3 == filter_level" gives "3" and so level3Count. A missing expression becomes the text
    // "undefined", which doesn't match, and the row counts as the total.
    const level = /^([123]) == filter_level$/.exec(String(row.properties.expr))?.[1]
    // The cast only satisfies the type checker: the key may be any of the three levels. A later
    // row for the same key replaces the earlier one.
    counts[level ? (`level${level}Count` as 'level1Count') : 'allCount'] = totalOf(row)
  }
  return counts
}

/** Turns the server's counts into flags; what no row speaks of is left out. */
export function readBehavior(rows: BehaviorRow[], current: BehaviorFlags): Partial<BehaviorFlags> {
  // These two are part of the result even when no row names them, so merging it resets them.
  const flags: Partial<BehaviorFlags> = { isRemixBootFinish: false, isVideoNodeGuideFinish: false }

  for (const row of rows) {
    const total = totalOf(row)
    switch (row.action) {
      case 'publish_popup_click':
        // Two queries share this action; the object property tells their rows apart.
        flags[row.properties.object === 'image' ? 'isPublishedImage' : 'isPublishedApp'] = total > 0
        break
      case 'new_feature_confirm':
        flags.isClosedBuildUpgrade = total > 0
        break
      case 'remix_guide_start_click':
      case 'remix_guide_notnow_click':
        // Either button finishes the guide. Assigning the comparison instead would let a zero for
        // one button undo the other.
        if (total > 0) flags.isRemixBootFinish = true
        break
      case 'video_guide_dismissed':
        if (total > 0) flags.isVideoNodeGuideFinish = true
        break
      case 'generate_success':
        flags.generateSuccessCount = total
        // With a threshold of 3, a total of 2 gives false and 3 gives true.
        flags.remixEnable = total >= RUNS_BEFORE_REMIX
        break
      case 'like':
        flags.likeTotal = total
        break
      case 'is_read': {
        const scene = readSceneOf(row)
        // Undefined both for an unreadable expression and for a scene without a flag.
        const flag = scene && FLAG_OF_SCENE[scene]
        if (!flag) break
        const isDeviceFlag = (DEVICE_FLAGS as readonly string[]).includes(flag)
        // Seen if this row says so, if an earlier row for the same flag did, or if this device
        // remembers it. A zero for skip_button_click thus leaves a stored true alone, while
        // cutout_new would turn false.
        flags[flag] = total > 0 || !!flags[flag] || (isDeviceFlag && current[flag])
      }
    }
  }
  return { ...flags, ...readLevelCounts(rows) }
}

/** The remix entry is new to users who may remix and never opened the announcement of it. */
export function isRemixNews(rows: BehaviorRow[]): boolean {
  const runs = rows.find(row => row.action === 'generate_success')
  const seen = rows.find(
    row => row.action === 'creator_announcement_click' && row.properties.expr === CREATOR_NOTICE_SEEN,
  )
  // The total is compared directly, without the default of zero: a missing row or total must not
  // pass for an unopened announcement.
  return totalOf(runs) >= RUNS_BEFORE_REMIX && seen?.totalValue === 0
}
