import { tracker } from '#/analytics/tracker'
import { loginVisit } from '../loginVisit'

/** Reports a completed sign-in, in place of the closed sheet. */
export function reportEmailSignIn(isregister: 'register' | 'login'): void {
  tracker.visit.registration_pop_up({ location: loginVisit.reason, isregister })
  loginVisit.isReported = true
}
