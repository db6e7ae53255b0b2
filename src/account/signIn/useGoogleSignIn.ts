import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { isGoogleWebSignInAvailable, loadGoogleLibrary, requestGoogleCode } from './googleCodeClient'
import { type ProviderCredential, signInWithCredential } from './signInWithCredential'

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
