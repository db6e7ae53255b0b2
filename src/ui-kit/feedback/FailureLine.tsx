import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { useRetry } from '#/ui-kit/hooks/useRetry'
import styles from './FailureLine.module.css'

interface FailureLineProps {
  onRetry: () => void
  className?: string
}

/** Says in a small place that something did not load. When the connection is back, it is tried again by itself. */
export function FailureLine({ onRetry, className }: FailureLineProps) {
  const retry = useRetry(onRetry)
  return (
    <div role="status" className={classNames(styles.line, className)}>
      <p>{i18n.get('Module_Loading_Failed_Toast')}</p>
      <Button type="secondary" size="small" onClick={retry}>
        {i18n.get('Chatbot_Message_Try_Again')}
      </Button>
    </div>
  )
}
