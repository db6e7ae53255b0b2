import { env } from '#/foundation/config/env'
import { loadScript } from './loadScript'

const SDK_URL = 'https://connect.facebook.net/en_US/sdk.js'

type LoginResponse = { status: string; authResponse?: { accessToken: string } }

declare global {
  interface Window {
    fbAsyncInit?: () => void
    FB?: {
      init: (options: { appId: string; cookie: boolean; xfbml: boolean; version: string }) => void
      login: (onResponse: (response: LoginResponse) => void, options: { scope: string }) => void
    }
  }
}

/** To be called ahead of the press: browsers block a window that opens later than the touch. */
export async function loadFacebookSdk(): Promise<void> {
  if (window.FB || !env.facebookAppId) return
  window.fbAsyncInit = () =>
    window.FB?.init({ appId: env.facebookAppId, cookie: true, xfbml: true, version: 'v21.0' })
  await loadScript(SDK_URL, 'facebook-jssdk')
}

/** Answers the access token of the chosen Facebook account, or nothing when the user did not agree. */
export async function requestFacebookToken(): Promise<string | undefined> {
  await loadFacebookSdk()
  const { FB } = window
  if (!FB) throw new Error('Facebook sign-in has not loaded')
  const response = await new Promise<LoginResponse>(resolve => {
    FB.login(resolve, { scope: 'public_profile,email' })
  })
  return response.status === 'connected' ? response.authResponse?.accessToken : undefined
}
