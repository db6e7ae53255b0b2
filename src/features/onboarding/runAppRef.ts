import type { FormItem } from '#/builder/form/model/FormItem'
import type { Publication } from '#/foundation/api/records'
import { createInjectable } from '#/foundation/util/createInjectable'

interface RunAppRef {
  /**
   * Answers whether the run was accepted, and nothing when it may be tried again as it is. The user has been told why.
   */
  runApp?: (run: { app: Publication; formNode: FormItem[] }) => Promise<boolean | undefined>
}

/** Runs a filled form at once. The generation feature injects it; without it the app's own page opens. */
export const runAppRef = createInjectable<RunAppRef>({ runApp: undefined })
