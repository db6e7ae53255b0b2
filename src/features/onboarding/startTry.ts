/*
 * Loads the code of a try on demand and passes the arguments on to it. Its type comes from the
 * import itself, so both signatures stay in step.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { Toast } from '#/foundation/util/Toast'

const load = () => import('./handleOnboardingTry')
type Try = Awaited<ReturnType<typeof load>>['handleOnboardingTry']

/** Fetches what a try needs while the user looks at the apps. */
export const preloadTry = (): Promise<unknown> => firstScreenShown().then(load)

export async function startTry(...args: Parameters<Try>): Promise<void> {
  // A failed download becomes undefined, which leads to the toast.
  const code = await load().catch(() => undefined)
  if (code) code.handleOnboardingTry(...args)
  else Toast.error(i18n.get('Module_Loading_Failed_Toast'))
}
