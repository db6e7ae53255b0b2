import { useIsLogin } from '#/account/useUserStore'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { NavUserArea } from '#/features/account/wide/NavUserArea'
import { NavEntrances, NavMenu } from './NavEntrances'

/** Comes once the first screen stands: the bar has room for it. */
export default function NavEnd() {
  const isLogin = useIsLogin()
  return (
    <>
      <NavEntrances look="others" />
      <NavUserArea>
        <NavEntrances look="word" />
      </NavUserArea>
      {isLogin && <TaskEntranceButton hasColumn />}
      <NavMenu />
    </>
  )
}
