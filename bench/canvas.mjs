// Drags ten of a thousand shapes in a Chromium slowed 4 times, in the canvas editor and with nothing but its
// scene library
import { compareDrags } from './compareDrags.mjs'

await compareDrags('dragOnCanvas.ts')
process.exit()
