import { tracker } from '#/analytics/tracker'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { accountApi, LoginOperate, LoginResponseCode } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { completeSignIn } from './completeSignIn'

export type ProviderCredential = {
  credential: string
  /** The credential comes from the host app's own sign-in. */
  raw?: 'true'
}

/** `wrongAccount`: the user can choose another one. */
type Outcome = 'signedIn' | 'wrongAccount' | 'refused'

/** Signs in with what Google or Facebook gave, and tells the user how it went. */
export async function signInWithCredential(
  provider: 'google' | 'facebook',
  credential: ProviderCredential,
  isSwitchAccount: boolean,
): Promise<Outcome> {
  const body = isSwitchAccount ? { ...credential, operate: LoginOperate.SwitchAccount } : credential
  const reply = await accountApi.postLogin(body, provider)
  const { code, data } = reply

  if (code === LoginResponseCode.NotRegister || data?.code === LoginResponseCode.NotRegister) {
    Toast.error(i18n.get('SignUp_Old_Account_Failed_Toast'))
    return 'wrongAccount'
  }
  if (data?.code === LoginResponseCode.BindFailed) {
    showBindFailure()
    return 'wrongAccount'
  }
  if (code !== 0) {
    Toast.error(errorText(reply))
    return 'refused'
  }
  await completeSignIn(welcomeText(data.newBind))
  return 'signedIn'
}

/** The chosen account has a life of its own, so the guest of this device can't become it. */
export function showBindFailure(): void {
  Toast.error(i18n.get('Duomira_Bind_Failed_Toast'))
  tracker.action.bind_failure({ failure_reason: 'is_old_account' })
}

function welcomeText(isNewlyBound: boolean): string {
  if (!DeviceIdManager.deviceId) return i18n.get('Login_LoginSucceed_Toast')
  return i18n.get(isNewlyBound ? 'SignUp_Bind_Success_Toast' : 'SignUp_Old_Account_Success_Toast')
}
