import { useEffect, useState } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { closeSignInScreens } from './completeSignIn'
import { loadFacebookSdk, requestFacebookToken } from './facebookToken'
import { signInWithCredential } from './signInWithCredential'

/** Facebook's sign-in: the host app's own in the app, Facebook's window in a browser. */
export function useFacebookSignIn({ isSwitchAccount = false }: { isSwitchAccount?: boolean }) {
  const [isSigningIn, setIsSigningIn] = useState(false)

  useEffect(() => {
    if (platform.facebookLoginEnabled && !platform.isInApp) loadFacebookSdk().catch(() => {})
  }, [])

  async function signIn(credential: string) {
    setIsSigningIn(true)
    try {
      const outcome = await signInWithCredential('facebook', { credential }, isSwitchAccount)
      if (outcome === 'refused') closeSignInScreens()
    } catch (error) {
      logger.error(LogCategory.NETWORK_ERROR, 'Facebook sign-in failed', error)
      Toast.error(errorText(error))
      closeSignInScreens()
    }
    setIsSigningIn(false)
  }

  async function handleFacebookLogin() {
    if (platform.isInApp) {
      window.handleFacebookLoginSuccessCallback = signIn
      hostBridge.triggerFacebookSignIn?.()
      return
    }
    const token = await requestFacebookToken().catch(error => {
      logger.error(LogCategory.NETWORK_ERROR, 'Facebook did not answer', error)
      return undefined
    })
    if (token) await signIn(token)
  }

  return { handleFacebookLogin, isSigningIn }
}
