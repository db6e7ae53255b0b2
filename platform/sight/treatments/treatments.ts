/*
 * Gathers the treatments in one table, so that one can be picked by name.
 */
import { charcoal } from './charcoal'
import { comic } from './comic'
import { gouache } from './gouache'
import { ink } from './ink'
import { litho } from './litho'
import { marker } from './marker'
import { oil } from './oil'
import { paperCut } from './paperCut'
import { pastel } from './pastel'
import { pencil } from './pencil'
import { print } from './print'
import type { Treatment } from './Treatment'
import { watercolour } from './watercolour'

/**
 * satisfies checks the entries but keeps their exact names as keys, where an annotation would
 * widen them to any string.
 */
export const treatments = {
  marker,
  oil,
  watercolour,
  pastel,
  pencil,
  paperCut,
  print,
  charcoal,
  comic,
  gouache,
  ink,
  litho,
} satisfies Record<string, Treatment>
