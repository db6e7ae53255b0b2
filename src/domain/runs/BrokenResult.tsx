import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BrokenResult.module.css'

const ICON_PX = 36

/** Stands in for a result whose file did not load. When the connection is back, it is tried again by itself. */
export function BrokenResult({ onRetry }: { onRetry: () => void }) {
  useOnline(onRetry)
  return (
    <div className={styles.broken}>
      <SvgIcon icon="base-imageFailed" size={ICON_PX} />
      <p>{i18n.get('Module_Loading_Failed_Toast')}</p>
      <Button type="dark_secondary" onClick={onRetry}>
        {i18n.get('Chatbot_Message_Try_Again')}
      </Button>
    </div>
  )
}
