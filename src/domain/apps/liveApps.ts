import type { Publication } from '#/foundation/api/records/apps'
import { createLiveRecords, useLiveRecord, useRemaining } from '#/foundation/state/liveRecords'

/** What can change about an app while it is shown. */
export type LiveApp = Pick<Publication, 'id'> &
  Partial<
    Pick<
      Publication,
      | 'isFavored'
      | 'favoriteTotal'
      | 'commentTotalNum'
      | 'shareTotal'
      | 'forkTotal'
      | 'useTotal'
      | 'generateTotal'
      | 'downloadTotal'
      | 'existsFeedback'
      | 'visibility'
    >
  >

export const liveApps = createLiveRecords({
  kind: 'app',
  getId: ({ id }: LiveApp) => id,
  totals: { isFavored: 'favoriteTotal' },
})

/** An app as it is now, whatever list or page its record came with. */
export const useApp = <App extends LiveApp | undefined>(app: App): App => useLiveRecord(liveApps, app)

/** The apps of a list without those that were deleted since. */
export const useRemainingApps = <App extends LiveApp>(apps: readonly App[]): readonly App[] =>
  useRemaining(liveApps, apps)
