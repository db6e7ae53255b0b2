// bench/workflow   drags one of five hundred steps in a Chromium slowed 4 times, on the workflow board and on a bare one of its
// library
import { compareDrags } from './compareDrags.mjs'

await compareDrags('workflow')
process.exit()
