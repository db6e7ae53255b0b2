import { refreshUserInfo } from '#/account/refreshUserInfo'
import { TouristLoginStatus, useUserStore } from '#/account/useUserStore'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { wait } from '#/foundation/util/wait'
import { touristLogin } from './touristLogin'

/** The connection is often the last thing that a phone has ready. */
const RETRY_DELAYS_MS = [1000, 3000, 8000]

const hasUser = () => useUserStore.getState().getIsLogin()

async function tryOnce(): Promise<void> {
  try {
    if (!(await refreshUserInfo())) await touristLogin()
  } catch {
    // Nobody may wait for a guest who will not come; the next attempt may still bring one.
    if (!hasUser()) useUserStore.setState({ touristLoginStatus: TouristLoginStatus.LoginError })
  }
}

/** Asks who is signed in. In the app a device that nobody has signed in on gets its guest. */
export async function identifyUser(): Promise<void> {
  if (!hasUser()) useUserStore.setState({ touristLoginStatus: TouristLoginStatus.Init })
  await tryOnce()
  for (const delay of RETRY_DELAYS_MS) {
    const { touristLoginStatus } = useUserStore.getState()
    const isLost = touristLoginStatus === TouristLoginStatus.LoginError && DeviceIdManager.canTryLogin
    if (hasUser() || !isLost) return
    await wait(delay)
    await tryOnce()
  }
}
