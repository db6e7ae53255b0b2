import { useIsLogin } from '#/account/useUserStore'
import { NotBuiltPage } from '../NotBuiltPage'

/** The signed-in user's own profile. */
export function ProfileTabContainer() {
  const isLogin = useIsLogin()
  return isLogin && <NotBuiltPage />
}
