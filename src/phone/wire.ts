import { wireLayout } from '#/start/wireLayout'
import { findScreen, rowOf } from './screenRegistry'
import { openTabs } from './tabs/openTabs'

/** The containers' styles are done by then. */
const TIMES = { enter: 400, exit: 300 }

wireLayout({
  rowOf,
  preload: id => findScreen(id).loader.preload(),
  times: () => TIMES,
  openHome: openTabs,
})
