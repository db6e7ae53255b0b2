import { wireLayout } from '#/start/wireLayout'
import { rowOf } from './screenRegistry'
import { openTabs } from './tabs/openTabs'

/** The containers' styles are done by then. */
const TIMES = { enter: 400, exit: 300 }

wireLayout({ rowOf, times: () => TIMES, openHome: openTabs })
