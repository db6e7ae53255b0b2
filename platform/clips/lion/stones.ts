import type { Stuff } from '../../pictures/surfaces/Surface'
import { lightOf } from '../../pictures/surfaces/weaves'
import { STONE } from './buildGuardian'

/** Warmer than a mane, and without moss: hands touch it for luck. */
export const WORN: Stuff = { ...STONE, colour: lightOf('#b2a994'), dye: undefined }
/** Where a chisel went deep, and where hands have polished the stone. */
export const DEEP: Stuff = { ...STONE, colour: lightOf('#4a4038'), dye: undefined }
export const POLISHED: Stuff = {
  ...STONE,
  colour: lightOf('#7d7567'),
  dye: undefined,
  gloss: 0.25,
  polish: 12,
}
export const TEETH: Stuff = { ...STONE, colour: lightOf('#cfcbb8'), dye: undefined }
