/*
 * Shows a button that starts a remix of the card's app, or nothing when the user may not make one.
 * Permission combines a switch in the user's store, two checks that don't depend on the app, and
 * the app itself weighed against the user's level counts. Turning the switch on fetches those
 * counts, and their arrival renders the button anew.
 */
import { useEffect } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import type { AppCardData } from '../model/appCards'
import { canRemix } from './canRemix'
import { invitesCreators } from './invitesCreators'
import { useStartRemix } from './useStartRemix'

interface RemixEntryButtonProps {
  app: AppCardData
  /** Where it stands, as events name it. */
  origin: 'explore' | 'follow'
  isOnPicture?: boolean
}

/** Makes an app of the user's own from a copy of this one. Only there for those who may. */
export function RemixEntryButton({ app, origin, isOnPicture }: RemixEntryButtonProps) {
  const [sample] = app.samples
  const { isStarting, press } = useStartRemix(app, {
    origin,
    coverUrl: sample?.appCover || sample?.sampleImg,
  })
  // Stands below the other hook, because React needs the same hooks to run in the same order on
  // each render.
  if (!useMayRemix(app)) return null
  return (
    <Button
      type={isOnPicture ? 'shadow' : 'secondary'}
      size="small"
      icon="base-remix"
      loading={isStarting}
      onClick={press}
    >
      {i18n.get('Remix_Entry')}
    </Button>
  )
}

function useMayRemix(app: AppCardData): boolean {
  const isOffered = useUserBehaviorStore(state => state.remixEnable)
  // The selector builds a new object each time; without the shallow comparison it would look
  // changed even when the counts are equal.
  const counts = useUserBehaviorStore(
    useShallow(({ level1Count, level2Count, level3Count }) => ({ level1Count, level2Count, level3Count })),
  )

  useEffect(() => {
    if (isOffered) void useUserBehaviorStore.getState().fetchLevelCount()
  }, [isOffered])

  return isOffered && invitesCreators() && isScreenBuilt(PopupId.RemixEntryPopup) && canRemix(app, counts)
}
