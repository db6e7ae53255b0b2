import { useIsLogin } from '#/account/useUserStore'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { NavUserArea } from '#/features/account/wide/NavUserArea'
import { FirstResultsBubble } from './FirstResultsBubble'
import { NavEntrances, NavMenu } from './NavEntrances'

/** Comes once the first screen stands: the bar has room for it. A quiet one has nothing but the user and the tasks. */
export default function NavEnd({ isQuiet }: { isQuiet: boolean }) {
  const isLogin = useIsLogin()
  return (
    <>
      {!isQuiet && <NavEntrances look="others" />}
      <NavUserArea>{!isQuiet && <NavEntrances look="word" />}</NavUserArea>
      {isLogin && (
        <>
          <TaskEntranceButton hasColumn />
          <FirstResultsBubble />
        </>
      )}
      {!isQuiet && <NavMenu />}
    </>
  )
}
