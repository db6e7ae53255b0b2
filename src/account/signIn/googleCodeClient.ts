import { env } from '#/foundation/config/env'
import { settings } from '#/foundation/config/settings'
import { loadScript } from './loadScript'

type CodeResponse = { code?: string; state?: string; error?: string }
type CodeClient = { requestCode: () => void }
type CodeClientOptions = {
  client_id: string
  scope: string
  ux_mode: 'popup'
  redirect_uri: 'postmessage'
  state: string
  callback: (response: CodeResponse) => void
  /** The window was closed or blocked. */
  error_callback: () => void
}

declare global {
  interface Window {
    google?: { accounts?: { oauth2?: { initCodeClient: (options: CodeClientOptions) => CodeClient } } }
  }
}

/** Google's window opens in browsers that this deployment is registered for. */
export const isGoogleWebSignInAvailable = env.googleClientId !== '' && settings.googleSignInUrl !== ''

/** To be called ahead of the press: browsers block a window that opens later than the touch. */
export async function loadGoogleLibrary(): Promise<void> {
  if (window.google?.accounts?.oauth2 || !isGoogleWebSignInAvailable) return
  await loadScript(settings.googleSignInUrl, 'google-sign-in')
}

/** Lets the user choose a Google account. Answers its authorisation code, or nothing when they closed the window. */
export async function requestGoogleCode(): Promise<string | undefined> {
  await loadGoogleLibrary()
  const oauth2 = window.google?.accounts?.oauth2
  if (!oauth2) throw new Error('Google sign-in has not loaded')

  const state = crypto.randomUUID()
  const response = await new Promise<CodeResponse | undefined>(resolve => {
    oauth2
      .initCodeClient({
        client_id: env.googleClientId,
        scope: 'openid profile email',
        ux_mode: 'popup',
        redirect_uri: 'postmessage',
        state,
        callback: resolve,
        error_callback: () => resolve(undefined),
      })
      .requestCode()
  })
  if (!response || response.error === 'access_denied') return undefined
  // An answer to a question that this page did not ask could sign the visitor in to a stranger's account.
  if (response.state !== state || !response.code) throw new Error('Google answered without a valid code')
  return response.code
}
