import type { Id } from '#/foundation/api/records/common'
import { type RunWishes, SIZES } from './formAnswers'
import type { Platform } from './Platform'
import { pickLook } from './placeFiles'
import type { StoredContent } from './World'

/** Into apps of their own people write whatever they like; the world's have scenes made for them. */
export const isFreeApp = ({ catalogue }: Platform, appId: Id) =>
  !catalogue.apps.apps.some(({ id }) => id === appId)

/** The picture that a run will give: words, style, size and input pictures decide it, and the seed moves the rest. */
export function imagine(
  platform: Platform,
  appId: Id,
  {
    prompt,
    styleId,
    sizeId,
    inputs,
    controls,
    hasClearFaces,
    swaps,
    lettering,
    writing,
    print,
  }: Omit<RunWishes, 'film'>,
  seed: number,
): Extract<StoredContent, { kind: 'picture' }> {
  const { catalogue, files } = platform
  const style = catalogue.styles.styles.find(({ id }) => id === styleId)
  return {
    kind: 'picture',
    sketch: {
      seed,
      prompt,
      ...SIZES[sizeId],
      ...(isFreeApp(platform, appId)
        ? { isFree: true, controls, ...(hasClearFaces ? { hasClearFaces } : {}) }
        : {}),
      ...(style ? pickLook(style) : {}),
      inputs: inputs.filter(path => files.find(path)),
      swaps,
      lettering,
      writing,
      ...(print ? { print } : {}),
    },
  }
}
