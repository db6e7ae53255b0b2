import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { TaskEntranceButton } from '#/features/generation/tasks/TaskEntranceButton'
import { CreditEntrance, type HeaderPlace } from './CreditEntrance'
import styles from './HomeHeaderActions.module.css'

/** The entrances at the end of a tab's header: the user's credits and what is being made for them. */
export function HomeHeaderActions({ place }: { place?: HeaderPlace }) {
  const isLogin = useIsLogin()
  const isUnlimited = useCreditsStore(state => state.getHasUnlimitedCredits())
  if (!isLogin) return null
  return (
    <div className={styles.actions}>
      {!isUnlimited && <CreditEntrance place={place} />}
      <TaskEntranceButton />
    </div>
  )
}
