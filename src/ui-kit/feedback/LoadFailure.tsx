import { i18n } from '#/foundation/i18n/i18n'
import { useRetry } from '#/ui-kit/hooks/useRetry'
import { ErrorViewType } from './ErrorViewType'
import { LateErrorView } from './LateErrorView'

/** Stands in for a list or a page that did not load. When the connection is back, it is tried again by itself. */
export function LoadFailure({ onRetry }: { onRetry: () => void }) {
  const retry = useRetry(onRetry)
  return (
    <LateErrorView
      type={ErrorViewType.FromCode}
      imageSize="large"
      propTitle={i18n.get('Module_Loading_Failed_Toast')}
      propButtonText={i18n.get('Chatbot_Message_Try_Again')}
      propAction={retry}
    />
  )
}
