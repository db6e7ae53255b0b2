import { create } from 'zustand'
import { ElementName } from '#/domain/canvases/model/Drawing'
import { elementsOf, withElements } from '#/domain/canvases/model/elements'
import { patternOf } from '#/domain/canvases/model/fitPicture'
import { createPort } from '#/domain/workflows/model/createPort'
import { nextNumber } from '#/domain/workflows/model/nextNumber'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import type { ApplicationId } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import type { CanvasNode, FlowPort } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { compressImage } from '#/foundation/media/compressImage'
import { uploadFile } from '#/foundation/net/uploadFile'
import { Toast } from '#/foundation/util/Toast'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import type { CanvasContent, ChangeCanvas } from '../CanvasContent'
import type { Content } from './createScene'
import { getPicture } from './pictures'

const MAX_BYTES = 10 * 1024 * 1024
const NOTE_MS = 2000

interface ComingPicture {
  canvasId: string
  /** Its address on this device. */
  address: string
  /** Joins the canvas with its picture. Without one, an element that is there gets another picture. */
  element?: CanvasNode
  /** The element whose place it takes. */
  insteadOf?: string
}

/** Pictures on their way into canvases, by their elements. None is part of a drawing before the server has it. */
export const useComingPictures = create<Record<string, ComingPicture>>()(() => ({}))

interface Target {
  canvasId: string
  appId: ApplicationId
  change: ChangeCanvas
  /** Keeps the app from being run without the picture. */
  hold: (id: string, address?: string) => void
}

interface Shown {
  canvasId: string
  appId: ApplicationId
  input: FlowPort[]
  coming: Record<string, ComingPicture>
}

/** What is seen of a canvas: its elements with the pictures that are on their way to it. */
export function withComing(elements: CanvasNode[], { canvasId, appId, input, coming }: Shown): Content {
  const addresses = new Map(input.map(port => [port.id, pictureAddress(appId, port.imageUrl, port.path)]))
  let shown = elements
  for (const [id, { canvasId: owner, address, element, insteadOf }] of Object.entries(coming)) {
    if (owner !== canvasId) continue
    addresses.set(id, address)
    if (element && insteadOf)
      shown = shown.map(present => (present.attrs.id === insteadOf ? element : present))
    else if (element) shown = [...shown, element]
  }
  return { elements: shown, addressOf: id => addresses.get(id) }
}

const pictureAddress = (appId: ApplicationId, imageUrl?: string, path?: string) =>
  cdnImageUrl(appFormAssetUrl(appId, imageUrl, path))

/** Shows a picture of the user's at once, and keeps it when the server has it. Answers whether it does. */
export async function bringPicture(
  { canvasId, appId, change, hold }: Target,
  file: File,
  place: { id: string } & Pick<ComingPicture, 'element' | 'insteadOf'>,
): Promise<boolean> {
  if (!isAccepted(file)) return false
  const { id, element, insteadOf } = place
  const prepared = await compressImage({ file, suffix: 'webp' })
  const address = URL.createObjectURL(prepared)
  await getPicture(address).settled
  const isCurrent = () => useComingPictures.getState()[id]?.address === address
  useComingPictures.setState({ [id]: { canvasId, address, element, insteadOf } })
  hold(id, address)
  if (element) Toast.info(i18n.get('Workflow_NodeDetail_Canvas_Image_Uploading'), NOTE_MS)
  try {
    const { file: stored } = await uploadFile(prepared, appId, { mediaType: 'flowCanvas' })
    if (!stored || !isCurrent()) return false
    const picture = getPicture(pictureAddress(appId, stored.filename, stored.path))
    // Nobody shall see its place empty once more.
    await picture.settled
    if (!isCurrent()) return false
    change(content => layPicture(content, { id, element, insteadOf }, stored, picture.image), 'step')
    return true
  } finally {
    if (isCurrent()) {
      const { [id]: _, ...others } = useComingPictures.getState()
      useComingPictures.setState(others, true)
      hold(id)
    }
    URL.revokeObjectURL(address)
  }
}

function isAccepted({ type, size }: File): boolean {
  if (!type || !ACCEPTED_MIME_TYPES.image.split(',').includes(type)) {
    Toast.warning(i18n.get('Build_Image_Format_Toast'))
    return false
  }
  if (size > MAX_BYTES) Toast.error(i18n.get('Build_Image_Oversize_Toast'))
  return size <= MAX_BYTES
}

/** The element with its picture, and the input that alone knows the file. */
function layPicture(
  { canvasInfo, input }: CanvasContent,
  { id, element, insteadOf }: Pick<ComingPicture, 'element' | 'insteadOf'> & { id: string },
  { filename, path }: StoredFile,
  picture?: HTMLImageElement,
): Partial<CanvasContent> {
  const { drawing } = canvasInfo
  if (typeof drawing === 'string') return {}
  const elements = elementsOf(drawing)
  const replacedId = element ? insteadOf : id
  // It may have been deleted meanwhile.
  if (replacedId && !elements.some(({ attrs }) => attrs.id === replacedId)) return {}
  const titles = input.map(({ title = '' }) => title)
  const port =
    input.find(known => known.id === id) ??
    createPort(PortType.Image, id, { title: `image ${nextNumber('image ', titles)}` })
  return {
    canvasInfo: withElements(
      canvasInfo,
      replacedId
        ? elements.map(present =>
            present.attrs.id === replacedId ? layIn(element ?? present, picture) : present,
          )
        : [...elements, ...(element ? [layIn(element, picture)] : [])],
    ),
    input: [...input.filter(known => known !== port), { ...port, imageUrl: filename, path }],
  }
}

/** How a picture lies in its box stands in the drawing, for whoever else draws it. */
function layIn(element: CanvasNode, picture?: HTMLImageElement): CanvasNode {
  const { width, height, mode } = element.attrs as { width: number; height: number; mode?: string }
  const pattern = picture && patternOf({ width, height }, picture, mode)
  return { ...element, attrs: { ...element.attrs, ...pattern } }
}

/** The same for those pictures whose elements have changed. */
export function layChanged(
  before: CanvasNode[],
  after: CanvasNode[],
  addressOf: Content['addressOf'],
): CanvasNode[] {
  const known = new Set(before)
  return after.map(element => {
    const address = addressOf(String(element.attrs.id))
    const isPicture = element.attrs.name === ElementName.Image && !known.has(element)
    return isPicture && address ? layIn(element, getPicture(address).image) : element
  })
}
