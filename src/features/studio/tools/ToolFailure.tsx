import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'

/** The service, not the photo: a plan with more room helps. */
const BUSY_CODE = 411_003

interface ToolFailureProps {
  code: number
  onRetry?: () => void
}

/** Why a tool has no result, and the way on. */
export function ToolFailure({ code, onRetry }: ToolFailureProps) {
  if (code === BUSY_CODE)
    return <ErrorView type={ErrorViewType.Task_Orvo_Error} code={code} imageSize="large" />
  return (
    <ErrorView
      type={ErrorViewType.FromCode}
      code={code}
      imageSize="large"
      {...(onRetry && { propButtonText: i18n.get('Chatbot_Message_Try_Again'), propAction: onRetry })}
    />
  )
}
