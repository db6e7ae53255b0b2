/*
 * Turns the finished content of a task into files and an image row. The content goes into the
 * job's folder under a fresh short id, a film gets a still beside it, and the theme colour is read
 * from whichever of the two is a picture. The row then enters world.images and, unless it is a
 * step, the task's own list, from which the result message is built.
 */
import sharp from 'sharp'
import type { Path, SizeTag } from '#/foundation/api/records/common'
import type { Image, StoredContent, TaskRow } from '../keeping/World'
import type { Platform } from '../Platform'
import { dateText } from '../util/clock'
import { createImage } from './createImage'

type Kind = { isStep?: boolean; creationInfo?: SizeTag }

/** Puts a finished file into its place and remembers the picture. */
export async function keepResult(
  platform: Platform,
  task: TaskRow,
  content: StoredContent,
  { isStep = false, creationInfo = task.creationInfo }: Kind = {},
): Promise<Image> {
  const { world, files } = platform
  const { job } = task
  const shortId = platform.createShortId()
  const still = findStill(content)
  // A see-through picture needs PNG, since JPEG has no transparency.
  const isSeeThrough = content.kind === 'processed' && (await files.isSeeThrough(content))
  const name = `${shortId}.${still ? 'mp4' : isSeeThrough ? 'png' : 'jpg'}`
  files.place(`${job.folder}${name}`, content)
  // This must come before findThemeColor, which opens the still and throws if nothing is there.
  if (still) files.place(`${job.folder}${shortId}.jpg`, still)
  const shown = `${job.folder}${still ? `${shortId}.jpg` : name}`
  const source = job.sourceImageId ? world.images[job.sourceImageId] : undefined
  const isEnhanced = job.event === 'optimize_image'
  const isTool = !job.folder.startsWith('assets/images/app_')
  const image = createImage({
    id: platform.createId(),
    shortId,
    userId: task.userId,
    traceId: task.traceId,
    appId: task.appId,
    appVersionId: task.appVersionId,
    image: name,
    ...(still ? { cover: `${shortId}.jpg` } : {}),
    ...(isTool ? { path: `${job.folder}${name}` } : {}),
    param: task.param,
    creationInfo,
    sourceType: task.sourceType,
    themeColor: await findThemeColor(platform, shown),
    createDate: dateText(),
    ...(isEnhanced && source ? { relatedId: source.id } : {}),
    isEnhanced,
    isTest: task.isHidden,
    isStep,
  })
  world.images[image.id] = image
  // The new row already points to its source; this is the way back, and a later enhancement
  // replaces it.
  if (isEnhanced && source) source.relatedId = image.id
  // Steps stay out of this list, so they are kept but not sent with the result.
  if (!isStep) task.imageIds.push(image.id)
  return image
}

/** The picture that stands for a film; nothing for a picture. */
function findStill(content: StoredContent): StoredContent | undefined {
  if (content.kind === 'clip') return { ...content, kind: 'clipCover' }
  if (content.kind === 'film') return { kind: 'link', to: content.photo }
  // A joined film borrows the still that lies beside its first part.
  return content.kind === 'joined' ? { kind: 'link', to: stillBeside(content.films[0]) } : undefined
}

/** A film's cover has its name. */
export const stillBeside = (film: Path): Path => film.replace(/\.mp4$/, '.jpg')

async function findThemeColor({ files }: Platform, path: string): Promise<string> {
  const file = await files.open(path)
  if (!file) throw new Error(`No picture at ${path}`)
  const { dominant } = await sharp(file.path).stats()
  // Without the padding, 8, 136, 255 would give five digits instead of 0888ff.
  return [dominant.r, dominant.g, dominant.b].map(part => part.toString(16).padStart(2, '0')).join('')
}
