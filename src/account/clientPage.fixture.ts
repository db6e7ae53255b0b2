import { vi } from 'vitest'
import { builtinEnvironments } from 'vitest/runtime'
import { startPlatform } from '../../platform/startPlatform'
import english from '../../translations/en-US.json'

/** For tests: a platform of their own and a page that talks to it. Load the client's code after this. */
export async function openClientPage() {
  muteConsole()
  const started = await startPlatform({ hasSimplePictures: true })
  // Outside a browser the realtime connection carries no session, so the rooms are open to all.
  Object.assign(started.platform.realtime, { mayJoin: () => true })
  await builtinEnvironments['happy-dom'].setup(globalThis, { happyDOM: { url: started.url } })
  await import('#/phone/wire')
  const { i18n } = await import('#/foundation/i18n/i18n')
  i18n.init('en-US', english)
  return {
    url: started.url,
    platform: started.platform,
    signIn,
    async close() {
      await started.platform.realtime.close()
      await started.close()
    },
  }
}

export type ClientPage = Awaited<ReturnType<typeof openClientPage>>

/** The client says a lot on the console. */
export function muteConsole() {
  for (const method of ['log', 'info', 'error', 'debug'] as const) {
    vi.spyOn(console, method).mockImplementation(() => {})
  }
}

/** Signs in to one of the accounts that the world opens with, and answers the user's id. */
async function signIn(email: string) {
  const { accountApi } = await import('#/foundation/api/accountApi')
  const { refreshUserInfo } = await import('./refreshUserInfo')
  const { useCreditsStore } = await import('./useCreditsStore')
  const { useUserStore } = await import('./useUserStore')
  await accountApi.postLogin({ email, password: 'open-sesame' }, 'email')
  await refreshUserInfo()
  await useCreditsStore.getState().fetchProperty()
  return useUserStore.getState().getUserId()
}
