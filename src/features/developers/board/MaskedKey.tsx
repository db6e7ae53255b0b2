import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { classNames } from '#/ui-kit/classNames'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import styles from './MaskedKey.module.css'

const SHOWN = 5
/** The same for all: the mask doesn't tell how long a key is. */
const MASK = '*'.repeat(27)

/** A key of which the page holds only the beginning until somebody wants to see it. Copying takes all of it. */
export function MaskedKey({ text }: { text: string }) {
  const [isShown, setIsShown] = useState(false)
  return (
    <div className={styles.row}>
      <code className={classNames(styles.key, isShown && styles.shown)} dir="ltr">
        {isShown ? text : text.slice(0, SHOWN) + MASK}
      </code>
      <SquareIconButton
        icon={isShown ? 'base-eye' : 'base-eyeClosed'}
        size={36}
        aria-label={i18n.get('API_ShowKey_Action')}
        aria-pressed={isShown}
        onClick={() => setIsShown(!isShown)}
      />
      <SquareIconButton
        icon="base-copy"
        size={36}
        aria-label={i18n.get('Common_Copy_Action')}
        onClick={() => void copyTextFunc(text, i18n.get('CreditsInvite_Copied_Validation'))}
      />
    </div>
  )
}
