import { useState } from 'react'
import { accountApi } from '#/foundation/api/accountApi'
import { i18n } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { useSecondsLeft } from '#/ui-kit/hooks/useSecondsLeft'

const RESEND_SECONDS = 60

/** When each address got its last code. It outlives a way back and forth. */
const sentTimes = new Map<string, number>()

/** Sends codes by e-mail, a minute apart; after a failure the next one can be asked for at once. */
export function useCodeSender(usage: 'register' | 'reset') {
  const [isSending, setIsSending] = useState(false)
  const { secondsLeft, restart, stop } = useSecondsLeft(RESEND_SECONDS)

  async function sendCode(email: string) {
    const key = `${usage} ${email}`
    const now = Date.now()
    const lastTime = sentTimes.get(key) ?? 0
    if (now - lastTime < RESEND_SECONDS * 1000) {
      restart(lastTime)
      return
    }

    setIsSending(true)
    restart(now)
    try {
      const reply = await accountApi.getEmailVerify(email, usage)
      if (reply.code === 0) {
        sentTimes.set(key, now)
        Toast.success(i18n.get('Common_Verification_Code_Toast'))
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
