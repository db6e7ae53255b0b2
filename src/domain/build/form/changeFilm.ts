/*
 * Examines a chosen film, uploads its first frame and then the film, and writes both into the item
 * in one step. A film with a problem ends in a toast before anything is uploaded. After either
 * upload, a refusal or a choice no longer awaited returns that answer and leaves the draft as it
 * was.
 */
import { examineFilm } from '#/domain/forms/films/findVideoProblem'
import { changeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { getVideoFirstFrame } from '#/foundation/media/getVideoFirstFrame'
import { type UploadAnswer, uploadFile } from '#/foundation/net/uploadFile'
import { Toast } from '#/foundation/util/Toast'
import { whileComing } from '../whileComing'
import { CARDS, type FormDraft } from './formDraft'

/** What holds a film of the creator's. */
export type FilmItem = FormItemOf<'video' | 'faceSwap' | 'animate'>

/** Gives an item of the open app another film. Until the new one is whole, the item keeps the old one. */
export async function changeFilm(
  draft: FormDraft,
  { id, type }: FilmItem,
  file: File,
): Promise<UploadAnswer | undefined> {
  const { film, problem } = await examineFilm(file, type)
  if (!film) {
    Toast.error(problem)
    return undefined
  }
  const { id: appId } = draft.getState().app
  const address = URL.createObjectURL(file)
  const answer = await whileComing(draft, id, address, async isAwaited => {
    // The frame goes first, so a refusal here spares the upload of the whole film.
    const frame = await getVideoFirstFrame(file, appId, { uploadMediaType: 'videoTemplateFirstFrame' })
    if (frame.refused || !isAwaited()) return frame
    // A film to copy motion from is sent with its full length as the stretch: 7.4 seconds give
    // startMs 0 and durationMs 7400.
    const video = await uploadFile(
      file,
      appId,
      type === 'animate'
        ? {
            mediaType: 'videoAnimate',
            motionVideoParams: { startMs: 0, durationMs: Math.round(film.seconds * 1000) },
          }
        : { mediaType: 'videoTemplate' },
    )
    if (video.refused || !isAwaited()) return video
    const { filename: mediaData, path: mediaPath } = video.file
    const { filename: imageData, path: imagePath } = frame.file
    const { width, height } = film
    // Film and frame change together, so the item never shows the frame of one film and plays
    // another.
    draft.change(
      items =>
        changeItem(items, {
          id,
          ...{ mediaData, mediaPath, imageData, imagePath },
          ...(type !== 'video' && { extra: { width, height } }),
          // The whole film, until somebody chooses a stretch of it.
          ...(type === 'animate' && { clip: undefined }),
        }),
      'step',
      CARDS,
    )
    return video
  })
  // The address must stay valid while whileComing works with it.
  URL.revokeObjectURL(address)
  return answer
}
