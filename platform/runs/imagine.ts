import type { Id, Path } from '#/foundation/api/records/common'
import { pickLook } from '../keeping/placeFiles'
import type { StoredContent } from '../keeping/World'
import type { Platform } from '../Platform'
import { type RunWishes, SIZES } from './formAnswers'

/** Into apps of their own people write whatever they like; the world's have scenes made for them. */
export const isFreeApp = ({ catalogue }: Platform, appId: Id) =>
  !catalogue.apps.apps.some(({ id }) => id === appId)

const LONG_SIDE = 1024
/** Longer strips come in a mount. */
const LEAST_SHARE = 0.4

/** The shape of the photo, for apps that give it back. */
function findShape({ catalogue, files }: Platform, appId: Id, photo = '') {
  const file = files.find(photo)
  const { width = 0, height = 0 } =
    file?.kind === 'picture' ? file.sketch : file?.kind === 'upload' ? file : {}
  const app = catalogue.apps.apps.find(({ id }) => id === appId)
  if (!app?.keepsShape || !width || !height) return undefined
  const scale = LONG_SIDE / Math.max(width, height)
  const [across, down] = [width, height].map(side =>
    Math.round(Math.max(side * scale, LONG_SIDE * LEAST_SHARE)),
  )
  return { width: across, height: down }
}

/** The people of this world are drawn: among real ones they would look like cardboard. */
function leaveOutDrawn({ catalogue, files }: Platform, swaps: RunWishes['swaps']) {
  const isReal = ({ photo }: { photo: Path }) => files.find(photo)?.kind === 'upload'
  if (!swaps?.some(isReal)) return swaps
  return swaps.filter(({ photo }) => !photo.startsWith(catalogue.apps.paths.photos))
}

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
  const size = findShape(platform, appId, inputs[0]) ?? SIZES[sizeId]
  const style = catalogue.styles.styles.find(({ id }) => id === styleId)
  return {
    kind: 'picture',
    sketch: {
      seed,
      prompt,
      ...size,
      ...(isFreeApp(platform, appId)
        ? { isFree: true, controls, ...(hasClearFaces ? { hasClearFaces } : {}) }
        : {}),
      ...(style ? pickLook(style) : {}),
      inputs: inputs.filter(path => files.find(path)),
      swaps: leaveOutDrawn(platform, swaps),
      lettering,
      writing,
      ...(print ? { print } : {}),
    },
  }
}
