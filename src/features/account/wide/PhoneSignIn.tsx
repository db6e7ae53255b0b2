import { type FormEvent, useState } from 'react'
import { completeSignIn } from '#/account/signIn/completeSignIn'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { TextInput } from '#/ui-kit/controls/TextInput'
import email from '../email/emailFlow.module.css'
import { SendCodeCountdown } from '../email/fields'
import { reportEmailSignIn } from '../email/reportEmailSignIn'
import { useCodeSender } from '../email/useCodeSender'
import { useVerifiedField } from '../email/useVerifiedField'
import { CODE_LENGTH, validateCode, validatePhone } from '../model/credentials'

const PHONE_LENGTH = 11

/** For old and new users alike: whoever has the phone has the account. */
export function PhoneSignIn() {
  const phone = useVerifiedField(validatePhone)
  const code = useVerifiedField(validateCode)
  const [isBusy, setIsBusy] = useState(false)
  const { sendCode, isSending, secondsLeft } = useCodeSender('phone')
  const isValid = phone.isValid && code.isValid

  function askForCode() {
    phone.judge()
    if (phone.isValid) void sendCode(phone.value)
  }

  async function signIn() {
    const reply = await accountApi.postLogin({ phone: phone.value, code: code.value }, 'phone')
    if (reply.code !== 0) {
      code.refuse(errorText(reply))
      return
    }
    await completeSignIn(i18n.get('Login_LoginSucceed_Toast'))
    reportEmailSignIn('login')
  }

  async function submit(event: FormEvent) {
    event.preventDefault()
    for (const field of [phone, code]) field.judge()
    if (!isValid || isBusy) return
    setIsBusy(true)
    await signIn().catch(error => Toast.error(errorText(error)))
    setIsBusy(false)
  }

  return (
    <form className={email.form} noValidate onSubmit={submit}>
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
      <TextInput
        {...code.fieldProps}
        className={email.field}
        inputMode="numeric"
        autoComplete="one-time-code"
        aria-label={i18n.get('Login_ActivationCode_Placeholder')}
        placeholder={i18n.get('Login_ActivationCode_Placeholder')}
        maxLength={CODE_LENGTH}
        suffix={<SendCodeCountdown secondsLeft={secondsLeft} isSending={isSending} onSend={askForCode} />}
      />
      <Button size="large" block disabled={!isValid} interactiveDisabled loading={isBusy} submits>
        {i18n.get('Login_LoginSignUp_Action')}
      </Button>
    </form>
  )
}
