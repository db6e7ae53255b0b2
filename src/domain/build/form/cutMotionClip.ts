import { changeItem } from '#/domain/forms/model/changeItems'
import { type FormItemOf, findItem } from '#/domain/forms/model/FormItem'
import type { ApplicationId } from '#/foundation/api/records/common'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { getVideoFirstFrame } from '#/foundation/media/getVideoFirstFrame'
import { uploadFile } from '#/foundation/net/uploadFile'
import type { FormDraft } from './formDraft'

type MotionClip = NonNullable<FormItemOf<'animate'>['clip']>

/** Another stretch of the film was chosen since the server has cut one, or none was cut yet. */
export const needsClipUpload = (clip?: MotionClip): clip is MotionClip =>
  clip !== undefined &&
  (clip.isDirty || !(clip.mediaData || clip.mediaPath || clip.imageData || clip.imagePath))

/** Has the server cut the stretch whose motion an app copies. Fails if that can't be done: the user has been told. */
export async function cutMotionClip(draft: FormDraft): Promise<void> {
  const { app, content } = draft.getState()
  const item = findItem(content, 'animate')
  if (!item?.mediaData || !needsClipUpload(item.clip)) return
  const address = formAssetUrl(item.mediaData, item.mediaPath || item.path)
  const response = await fetch(address ?? '')
  if (!response.ok) throw new Error(`The film could not be read: ${response.status}`)
  const film = new File([await response.blob()], item.mediaData, { type: 'video/mp4' })
  const clip = await uploadMotionClip(film, item.clip, app.id)
  draft.change(items => {
    const { startMs, durationMs } = findItem(items, 'animate')?.clip ?? {}
    // Somebody may have moved on to another stretch.
    const isSame = startMs === clip.startMs && durationMs === clip.durationMs
    return isSame ? changeItem(items, { id: item.id, clip }) : items
  }, 'step')
}

async function uploadMotionClip(
  file: File,
  { startMs, durationMs }: MotionClip,
  appId: ApplicationId,
): Promise<MotionClip> {
  const frame = await getVideoFirstFrame(file, appId, { uploadMediaType: 'videoTemplateFirstFrame' })
  const video =
    frame.file &&
    (await uploadFile(file, appId, {
      mediaType: 'videoAnimate',
      motionVideoParams: { startMs, durationMs },
    }))
  if (!frame.file || !video?.file) throw new Error('The stretch could not be cut')
  return {
    ...{ startMs, durationMs, isDirty: false },
    ...{ mediaData: video.file.filename, mediaPath: video.file.path },
    ...{ imageData: frame.file.filename, imagePath: frame.file.path },
  }
}
