/*
 * Turns the reason why an app didn't open into a message and, where one is given, a button. The
 * reason 'failed' goes to LoadFailure and is the only one that uses onRetry; the others get their
 * words from wordsFor, spread as props into ErrorView.
 */
import { openLoginWithReason } from '#/account/requireLogin'
import type { OpenFailure } from '#/domain/build/openApp'
import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import styles from './EditorFailure.module.css'

interface EditorFailureProps {
  reason: OpenFailure
  onRetry: () => void
}

/** Why an app can't be changed here, and the way on. Whoever signs in finds it open. */
export const EditorFailure = ({ reason, onRetry }: EditorFailureProps) => (
  <div className={styles.failure}>
    {reason === 'failed' ? (
      <LoadFailure onRetry={onRetry} />
    ) : (
      <ErrorView
        type={reason === 'unreadable' ? ErrorViewType.FromCode : ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY}
        {...wordsFor(reason)}
      />
    )}
  </div>
)

/**
 * The component handles 'failed' before it calls this. 'noPermission' and 'deleted' get a title
 * without a button.
 */
function wordsFor(reason: OpenFailure) {
  if (reason === 'noPermission') return { propTitle: i18n.get('Build_NoPermission_Text') }
  if (reason === 'deleted') return { propTitle: i18n.get('Message_CreatorDeleted_Type') }
  if (reason === 'unreadable') {
    return {
      propTitle: i18n.get('Build_Unreadable_Text'),
      propButtonText: i18n.get('Offline_Page_Action'),
      // A newer page may know it.
      propAction: () => window.location.reload(),
    }
  }
  // Whatever reason is left ends here, so a new OpenFailure value without its own branch above
  // would ask for a sign-in.
  return {
    propTitle: i18n.get('Build_NotLoggedIn_Text'),
    propButtonText: i18n.get('Login_Login_Action'),
    propAction: () => openLoginWithReason('create_click'),
  }
}
