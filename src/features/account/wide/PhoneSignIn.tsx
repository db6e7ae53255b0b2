/*
 * Signs a user in with a phone number and a code sent to it, reusing the form, code field and
 * countdown of the email flow. The phone is checked before a code is requested, and the form then
 * sends both values to the login call. A refusal goes back to the code field; success completes
 * the sign-in and is reported afterwards.
 */
import { completeSignIn } from '#/account/signIn/completeSignIn'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { CredentialForm } from '../email/CredentialForm'
import email from '../email/emailFlow.module.css'
import { CodeField, SendCodeCountdown } from '../email/fields'
import { reportEmailSignIn } from '../email/reportEmailSignIn'
import { useCodeSender } from '../email/useCodeSender'
import { useVerifiedField } from '../email/useVerifiedField'
import { validateCode, validatePhone } from '../model/credentials'

const PHONE_LENGTH = 11

/** For old and new users alike: whoever has the phone has the account. */
export function PhoneSignIn() {
  const phone = useVerifiedField(validatePhone)
  const code = useVerifiedField(validateCode)
  const { sendCode, isSending, secondsLeft } = useCodeSender('phone')

  // Judges the phone alone, since the code field is still empty when a code is asked for. An
  // invalid number sends nothing.
  function askForCode() {
    phone.judge()
    if (phone.isValid) void sendCode(phone.value)
  }

  async function signIn() {
    const reply = await accountApi.postLogin({ phone: phone.value, code: code.value }, 'phone')
    // Zero is success. Any other reply is shown at the code field, even if the phone was the
    // cause, and ends the attempt.
    if (reply.code !== 0) {
      code.refuse(errorText(reply))
      return
    }
    await completeSignIn(i18n.get('Login_LoginSucceed_Toast'))
    // Comes after the await, so a sign-in whose completion throws isn't counted as a login.
    reportEmailSignIn('login')
  }

  return (
    <CredentialForm fields={[phone, code]} text="Login_LoginSignUp_Action" send={signIn}>
      <TextInput
        {...phone.fieldProps}
        className={email.field}
        inputMode="numeric"
        autoComplete="tel-national"
        aria-label={i18n.get('Login_Phone_Placeholder')}
        placeholder={i18n.get('Login_Phone_Placeholder')}
        maxLength={PHONE_LENGTH}
        autoFocus
      />
      <CodeField
        field={code}
        suffix={<SendCodeCountdown secondsLeft={secondsLeft} isSending={isSending} onSend={askForCode} />}
      />
    </CredentialForm>
  )
}
