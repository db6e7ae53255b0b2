import type { Id } from '#/foundation/api/records/common'
import { type RunWishes, SIZES } from './formAnswers'
import type { Platform } from './Platform'
import { pickLook } from './placeFiles'
import type { StoredContent } from './World'

/** "The same view in snow" is about the photo itself, however much of it the creator wants to keep. */
const WANTS_PHOTO =
  /\bsame\b|after the (?:drawing|photo|picture)|\bmism[oa]|\bmesm[oa]|selbe|gleiche|同じ|同样|同樣|같은|т[оа]т? же|\byang sama|aynı|cùng|เดียวกัน|वही|نفس/i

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
  const { prompt, swaps, lettering, writing, print } = wishes
  const sketch = { seed, prompt, ...SIZES[wishes.sizeId], ...(isFree ? { isFree } : {}) }
  const lent = isFree && !WANTS_PHOTO.test(prompt) ? (wishes.guides ?? []) : []
  const guides = lent.flatMap(({ photo, ...guide }) => {
    const content = files.find(photo)
    return content?.kind === 'picture' ? [{ ...guide, photo, words: content.sketch.prompt }] : []
  })
  const inputs = wishes.inputs.filter(path => files.find(path) && !guides.some(({ photo }) => photo === path))
  if (wishes.isVideo) return { kind: 'clip', seed: clipSeed, ...(inputs[0] ? { photo: inputs[0] } : {}) }
  const style = catalogue.styles.styles.find(({ id }) => id === wishes.styleId)
  const look = style ? pickLook(style) : {}
  const shown = { ...sketch, ...look, inputs, swaps, lettering, writing, ...(print ? { print } : {}) }
  return {
    kind: 'picture',
    sketch: guides.length ? { ...shown, guides: guides.map(({ photo: _, ...guide }) => guide) } : shown,
  }
}
