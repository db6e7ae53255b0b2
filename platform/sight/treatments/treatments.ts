import { comic } from './comic'
import { embroidery } from './embroidery'
import { oil } from './oil'
import { paperCut } from './paperCut'
import { pencil } from './pencil'
import { popArt } from './popArt'
import { print } from './print'
import type { Treatment } from './Treatment'
import { watercolour } from './watercolour'

export const treatments = {
  oil,
  watercolour,
  pencil,
  popArt,
  paperCut,
  embroidery,
  print,
  comic,
} satisfies Record<string, Treatment>
