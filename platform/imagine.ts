import type { Id } from '#/foundation/api/records/common'
import { type RunWishes, SIZES } from './formAnswers'
import type { Platform } from './Platform'
import { pickLook } from './placeFiles'
import type { StoredContent } from './World'

type Seeds = { seed: number; clipSeed?: number }

/** What a run will give: words, style, size and input pictures decide it, and the seed moves the rest. */
export function imagine(
  { catalogue, files }: Platform,
  appId: Id,
  wishes: RunWishes,
  { seed, clipSeed = seed }: Seeds,
): StoredContent {
  // Into apps of their own people write whatever they like; the world's have scenes made for them.
  const isFree = !catalogue.apps.apps.some(({ id }) => id === appId)
  const { prompt, controls, swaps, lettering, writing, print } = wishes
  const sketch = { seed, prompt, ...SIZES[wishes.sizeId], ...(isFree ? { isFree, controls } : {}) }
  const inputs = wishes.inputs.filter(path => files.find(path))
  if (wishes.isVideo) return { kind: 'clip', seed: clipSeed, ...(inputs[0] ? { photo: inputs[0] } : {}) }
  const style = catalogue.styles.styles.find(({ id }) => id === wishes.styleId)
  const look = style ? pickLook(style) : {}
  return {
    kind: 'picture',
    sketch: { ...sketch, ...look, inputs, swaps, lettering, writing, ...(print ? { print } : {}) },
  }
}
