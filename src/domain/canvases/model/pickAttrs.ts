import type { CanvasNode } from '#/foundation/api/records/workflows'

type Attrs = CanvasNode['attrs']

/** Those of these attributes that are set. */
export const pickAttrs = (attrs: Attrs, names: string[]): Attrs =>
  Object.fromEntries(names.flatMap(name => (attrs[name] === undefined ? [] : [[name, attrs[name]]])))
