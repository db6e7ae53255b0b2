import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'

/** Addresses name a label by its id, or in old links by its name. A label that is not there chooses the first one. */
export function chooseLabel(labels: readonly Label[], wanted: string): Id {
  const label = labels.find(({ id, name }) => id === wanted || name === wanted)
  return (label ?? labels[0])?.id ?? ''
}
