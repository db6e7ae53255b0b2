import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { createLazyComponent } from '#/ui-kit/feedback/createLazyComponent'
import { CreditEntrance, type HeaderPlace } from './CreditEntrance'
import styles from './HomeHeaderActions.module.css'

const TaskEntranceButton = createLazyComponent<object>(() =>
  import('#/features/generation/tasks/TaskEntranceButton').then(m => ({ default: m.TaskEntranceButton })),
)

/** The entrances at the end of a tab's header: the user's credits and what is being made for them. */
export function HomeHeaderActions({ place }: { place?: HeaderPlace }) {
  const isLogin = useIsLogin()
  const isUnlimited = useCreditsStore(state => state.getHasUnlimitedCredits())
  if (!isLogin) return null
  return (
    <div className={styles.actions}>
      {!isUnlimited && <CreditEntrance place={place} />}
      <div className={styles.tasks}>
        <TaskEntranceButton />
      </div>
    </div>
  )
}
