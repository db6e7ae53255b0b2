import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'

/** Reports a completed sign-in, in place of the closed sheet. */
export function reportEmailSignIn(isregister: 'register' | 'login'): void {
  const { source } = trackRecorder
  tracker.visit.registration_pop_up({ location: source.login, isregister })
  source.loginHasReported = true
}
