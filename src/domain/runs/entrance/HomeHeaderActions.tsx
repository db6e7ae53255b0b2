/*
 * Puts together the end of a page header from the login, the credits and the guide store. A
 * signed-out user sees only the children; a signed-in one gets either the credits or the member
 * entrance, and the tasks last. The task button, its guide bubble and the member entrance load
 * lazily, so their code stays out of the first load.
 */
import type { ReactNode } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { CreditEntrance, type HeaderPlace } from '#/domain/plans/CreditEntrance'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import styles from './HomeHeaderActions.module.css'
import { useTaskGuideStore } from './useTaskGuideStore'

/**
 * Has the 24 pixels of the icon inside TaskEntranceButton, so the icon keeps its size when the
 * real button takes over.
 */
const plainEntrance = <SvgIcon icon="base-task" size={24} />

/** There is no task to show before the first screen stands, only its icon. */
const TaskEntranceButton = createLazyComponent<object>(
  async () => {
    // Stands before the import, so the button's code is not even requested until then.
    await firstScreenShown()
    const { TaskEntranceButton } = await import('./TaskEntranceButton')
    return { default: TaskEntranceButton }
  },
  plainEntrance,
  plainEntrance,
)

/**
 * The modules export by name, so the loaders wrap each component as a default.
 */
const TaskGuideBubble = createLazyComponent(async () => {
  const { TaskGuideBubble } = await import('./TaskGuideBubble')
  return { default: TaskGuideBubble }
})

const MemberEntrance = createLazyComponent(async () => {
  const { MemberEntrance } = await import('#/domain/plans/MemberEntrance')
  return { default: MemberEntrance }
})

interface HomeHeaderActionsProps {
  place?: HeaderPlace
  /** Stands beside the credits. */
  children?: ReactNode
}

/** The entrances at the end of a page's header: the user's credits, and what is being made for them. */
export function HomeHeaderActions({ place, children }: HomeHeaderActionsProps) {
  const isLogin = useIsLogin()
  const isUnlimited = useCreditsStore(state => state.getHasUnlimitedCredits())
  // Only undefined hides the bubble. The bubble sets that itself after its three seconds, which
  // takes it off the page here.
  const guidePicture = useTaskGuideStore(state => state.pictureUrl)
  return (
    <div className={styles.actions}>
      {isLogin && !isUnlimited && <CreditEntrance place={place} />}
      {children}
      {isLogin && isUnlimited && <MemberEntrance />}
      {isLogin && (
        <div className={styles.tasks}>
          <TaskEntranceButton />
          {guidePicture !== undefined && (
            <div className={styles.guide}>
              <TaskGuideBubble imageUrl={guidePicture} />
            </div>
          )}
        </div>
      )}
    </div>
  )
}
