/*
 * Offers one of two ways to give feedback, depending on whether the region store places the user
 * in China: a component of its own, or a button that opens a questionnaire outside the app.
 */
import { lazy, Suspense } from 'react'
import { openExternalLink } from '#/account/contactLinks'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { tracker } from '#/analytics/tracker'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'

/**
 * Its code is fetched when it is first rendered, so users elsewhere don't load it. `lazy` needs a
 * default export, hence the wrapping of the named one.
 */
const WeChatFeedback = lazy(() => import('./WeChatFeedback').then(m => ({ default: m.WeChatFeedback })))

/** The way to tell us something, in the header of the profile. */
export function FeedbackEntry() {
  const isInChina = useRegionStore(state => state.isInChina)
  if (isInChina) {
    // Without a fallback, nothing stands here until the component has loaded.
    return (
      <Suspense>
        <WeChatFeedback />
      </Suspense>
    )
  }

  function openQuestionnaire() {
    tracker.action.sns_button_click({ type: 'whatsapp' })
    openExternalLink(brandConfig.feedbackQuestionnaireUrl)
  }

  return (
    <HeaderButton
      icon="setting-feedBack"
      aria-label={i18n.get('Feedback_Whatsapp_Title')}
      onClick={openQuestionnaire}
    />
  )
}
