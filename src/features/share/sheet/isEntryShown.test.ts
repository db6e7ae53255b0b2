// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { isEntryShown } from './isEntryShown'
import { ManageAction, ShareAction, SharePlatform } from './ShareEntry'

/**
 * All twelve enum values in declaration order. The lists of missing entries below must keep this
 * order, because toEqual compares arrays by position.
 */
const ENTRIES = [SharePlatform, ShareAction, ManageAction].flatMap(group => Object.values<string>(group))
/**
 * An auditState of 0 stands for an app that is not audited, which is why 'copy link' is missing in
 * its case.
 */
const APP = { auditState: 0 } as AppCardData
/**
 * An empty object is enough: the delete rule only asks whether result is undefined.
 */
const RESULT = {} as ShareDetail['result']

// Each row gives a title, the detail, whether it is the user's own, and the entries that must be
// hidden.
test.each<[string, Partial<ShareDetail>, boolean, string[]]>([
  ['an own picture', { type: 'image', imageId: '1', result: RESULT }, true, ['report']],
  [
    'a GIF',
    { type: 'image', imageId: '1', imageSrc: 'a.gif' },
    false,
    ['Instagram', 'Tiktok', 'generate post', 'report', 'delete'],
  ],
  [
    'a video',
    { type: 'image', imageId: '1', imageSrc: 'a.mp4' },
    false,
    ['generate post', 'report', 'delete'],
  ],
  [
    'what was just saved',
    { type: 'image', imageId: '1', shareOrigin: 'download_trigger' },
    false,
    ['download', 'report', 'delete'],
  ],
  [
    'an app nobody has looked at',
    { type: 'app', imageId: '1', appData: APP, allowReport: true },
    false,
    ['copy link', 'delete'],
  ],
  [
    'an invitation',
    { type: 'invitation' },
    true,
    ['Instagram', 'Facebook', 'Tiktok', 'More', 'download', 'generate post', 'report', 'delete'],
  ],
])('with %s, only what makes sense can be done', (_, detail, isOwn, missing) => {
  const shown = ENTRIES.filter(type => isEntryShown(type, { shareUrl: '', ...detail } as ShareDetail, isOwn))
  expect(ENTRIES.filter(type => !shown.includes(type))).toEqual(missing)
})
