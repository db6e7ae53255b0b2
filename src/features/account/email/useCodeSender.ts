import { useState } from 'react'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { useSecondsLeft } from '#/ui-kit/hooks/useSecondsLeft'

type CodeUsage = 'register' | 'reset' | 'phone'

const RESEND_SECONDS = 60

/** When each address got its last code. It outlives a way back and forth. */
const sentTimes = new Map<string, number>()

/** By e-mail, or to a phone: there one code is for old and new users. */
const ask = (address: string, usage: CodeUsage) =>
  usage === 'phone'
    ? accountApi.postSendPhoneCode(address, 'register_and_login')
    : accountApi.getEmailVerify(address, usage)

/** Sends codes, a minute apart; after a failure the next one can be asked for at once. */
export function useCodeSender(usage: CodeUsage) {
  const [isSending, setIsSending] = useState(false)
  const { secondsLeft, restart, stop } = useSecondsLeft(RESEND_SECONDS)

  async function sendCode(address: string) {
    const key = `${usage} ${address}`
    const now = Date.now()
    const lastTime = sentTimes.get(key) ?? 0
    if (now - lastTime < RESEND_SECONDS * 1000) {
      restart(lastTime)
      return
    }

    setIsSending(true)
    restart(now)
    try {
      const reply = await ask(address, usage)
      if (reply.code === 0) {
        sentTimes.set(key, now)
        if (usage !== 'phone') Toast.success(i18n.get('Common_Verification_Code_Toast'))
      } else {
        stop()
        Toast.error(errorText(reply))
      }
    } catch (error) {
      stop()
      Toast.error(errorText(error))
    }
    setIsSending(false)
  }

  return { sendCode, isSending, secondsLeft, allowNow: stop }
}
