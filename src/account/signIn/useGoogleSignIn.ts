import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { env } from '#/foundation/config/env'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { loadScript } from './loadScript'
import { type ProviderCredential, signInWithCredential } from './signInWithCredential'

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
const isGoogleWebSignInAvailable = env.googleClientId !== '' && settings.googleSignInUrl !== ''

/** To be called ahead of the press: browsers block a window that opens later than the touch. */
async function loadGoogleLibrary(): Promise<void> {
  if (window.google?.accounts?.oauth2 || !isGoogleWebSignInAvailable) return
  await loadScript(settings.googleSignInUrl, 'google-sign-in')
}

/** Lets the user choose a Google account. Answers its authorisation code, or nothing when they closed the window. */
async function requestGoogleCode(): Promise<string | undefined> {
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

/** Google's sign-in: the host app's own in the app, Google's window in a browser. */
export function useGoogleSignIn({ isSwitchAccount = false }: { isSwitchAccount?: boolean }) {
  const [isSigningIn, setIsSigningIn] = useState(false)
  const isAvailable = platform.hasAppMarker || isGoogleWebSignInAvailable

  useEffect(() => {
    if (!platform.hasAppMarker) loadGoogleLibrary().catch(() => {})
  }, [])

  async function signIn(credential: ProviderCredential) {
    setIsSigningIn(true)
    try {
      await signInWithCredential('google', credential, isSwitchAccount)
    } catch (error) {
      Toast.error(errorText(error))
    }
    setIsSigningIn(false)
  }

  async function signInFromBrowser() {
    try {
      const credential = await requestGoogleCode()
      if (credential) await signIn({ credential })
    } catch {
      Toast.error(i18n.get('Common_Try_Later_Toast'))
    }
  }

  function handleGoogleLogin() {
    if (!platform.hasAppMarker) {
      signInFromBrowser()
      return
    }
    window.handleAPPGoogleSignInCallback = code => {
      if (code) signIn({ credential: code, raw: 'true' })
      else Toast.error(i18n.get('Common_Try_Later_Toast'))
    }
    window.handleAPPGoogleSignInError = message => {
      Toast.error(i18n.get('Common_Try_Later_Toast'))
      tracker.action.google_login_error({ error_message: message })
    }
    hostBridge.triggerGoogleSignIn?.()
  }

  return { handleGoogleLogin, isSigningIn, isAvailable }
}
