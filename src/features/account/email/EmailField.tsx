/*
 * Shows the input for an e-mail address, with its state held by the VerifiedField that the caller
 * passes in. Correction, spelling and capitals are switched off, since they would change or mark
 * an address.
 */
import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { CREDENTIAL_MAX_LENGTH } from '../model/credentials'
import styles from './emailFlow.module.css'
import type { VerifiedField } from './useVerifiedField'

/**
 * The field's own props are spread first, so the attributes after them win where names are the
 * same.
 */
export function EmailField({ field, suffix }: { field: VerifiedField; suffix?: ReactNode }) {
  return (
    <TextInput
      {...field.fieldProps}
      className={styles.field}
      // A field of the type for addresses hides the blank that keyboards add after a suggestion.
      inputMode="email"
      spellCheck={false}
      autoCorrect="off"
      autoComplete="username"
      autoCapitalize="none"
      aria-label={i18n.get('Login_Email_Placeholder')}
      placeholder={i18n.get('Login_Email_Placeholder')}
      maxLength={CREDENTIAL_MAX_LENGTH}
      prefix={<SvgIcon className={styles.sign} icon="login-email" size={20} />}
      suffix={suffix}
    />
  )
}
