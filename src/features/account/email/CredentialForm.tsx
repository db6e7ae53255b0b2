import { type FormEvent, type ReactNode, useState } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import styles from './emailFlow.module.css'
import type { VerifiedField } from './useVerifiedField'

interface CredentialFormProps {
  fields: VerifiedField[]
  /** Of the button. */
  text: TextKey
  /** Called with sound fields, and not again before it has ended. */
  send: () => Promise<void>
  /** Below the button. */
  after?: ReactNode
  children: ReactNode
}

/** What one signs in with. A lost connection is told here, a refusal by `send`. */
export function CredentialForm({ fields, text, send, after, children }: CredentialFormProps) {
  const [isBusy, setIsBusy] = useState(false)
  const isValid = fields.every(field => field.isValid)

  async function submit(event: FormEvent) {
    event.preventDefault()
    for (const field of fields) field.judge()
    if (!isValid || isBusy) return
    setIsBusy(true)
    await send().catch(error => Toast.error(errorText(error)))
    setIsBusy(false)
  }

  return (
    <form className={styles.form} noValidate onSubmit={submit}>
      {children}
      <Button size="large" block disabled={!isValid} interactiveDisabled loading={isBusy} submits>
        {i18n.get(text)}
      </Button>
      {after}
    </form>
  )
}
