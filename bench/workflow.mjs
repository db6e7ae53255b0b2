// Drags one of five hundred steps in a Chromium slowed 4 times, on the workflow board and on a bare one of its
// library
import { compareDrags } from './compareDrags.mjs'

await compareDrags('dragOnBoard.tsx')
process.exit()
