/*
 * Signs a user in with Facebook and hands the access token to signInWithCredential. In a browser
 * the token comes from Facebook's SDK, which the hook starts loading on mount; in the app the host
 * is asked, and answers through a callback on window. Both paths end in signIn, which drives
 * isSigningIn and turns a failure into a toast.
 */
import { useEffect, useState } from 'react'
import { env } from '#/foundation/config/env'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { Toast } from '#/foundation/util/Toast'
import { closeSignInScreens } from './completeSignIn'
import { loadScript } from './loadScript'
import { signInWithCredential } from './signInWithCredential'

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
async function loadFacebookSdk(): Promise<void> {
  // Without an app id nothing is loaded, so requestFacebookToken finds no FB and throws.
  if (window.FB || !env.facebookAppId) return
  // Must be set before the script is added, since the SDK calls fbAsyncInit by itself once it has
  // loaded.
  window.fbAsyncInit = () =>
    window.FB?.init({ appId: env.facebookAppId, cookie: true, xfbml: true, version: 'v21.0' })
  await loadScript(SDK_URL, 'facebook-jssdk')
}

/** Answers the access token of the chosen Facebook account, or nothing when the user did not agree. */
async function requestFacebookToken(): Promise<string | undefined> {
  await loadFacebookSdk()
  const { FB } = window
  if (!FB) throw new Error('Facebook sign-in has not loaded')
  const response = await new Promise<LoginResponse>(resolve => {
    FB.login(resolve, { scope: 'public_profile,email' })
  })
  // Any status but 'connected' gives undefined, and handleFacebookLogin then ends without a toast.
  return response.status === 'connected' ? response.authResponse?.accessToken : undefined
}

/** Facebook's sign-in: the host app's own in the app, Facebook's window in a browser. */
export function useFacebookSignIn({ isSwitchAccount = false }: { isSwitchAccount?: boolean }) {
  const [isSigningIn, setIsSigningIn] = useState(false)

  useEffect(() => {
    // A failure is dropped here because the press runs loadFacebookSdk again and logs what goes
    // wrong.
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
      // Set before the host is triggered, as its answer arrives through this callback.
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
