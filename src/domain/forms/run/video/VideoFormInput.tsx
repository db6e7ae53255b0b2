/*
 * Connects the video input of a form to the run form's store. An upload gets the first frame as a
 * stored picture, then sends the video, and writes both to the item in one change, so that a new
 * video never stands beside the frame of an old one.
 */
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { getVideoFirstFrame } from '#/foundation/media/getVideoFirstFrame'
import { FormItemCard } from '../FormItemCard'
import { useFormFiles } from '../images/useFormFiles'
import { useRunForm } from '../useRunForm'
import { FaceVideoUploader } from './FaceVideoUploader'

interface VideoFormInputProps {
  data: FormItemOf<'video'>
  isMissing?: boolean
}

/** The input for a short video of a face. */
export function VideoFormInput({ data, isMissing }: VideoFormInputProps) {
  const changeFormNode = useRunForm(state => state.changeFormNode)
  const files = useFormFiles()
  const { id, title, mediaData, mediaPath, path } = data

  async function upload(file: File) {
    // Stays set through both uploads; `uploadFinally` below takes it back, after a success and
    // after a refusal alike.
    changeFormNode({ id, isUploading: true })
    const frame = await getVideoFirstFrame(file, files.pubId)
    // The video is not sent at all when its frame is refused.
    if (frame.refused) return frame
    const video = await files.upload(file, { mediaType: 'video' })
    if (video.refused) return video
    const { filename: mediaData, path } = video.file
    const { filename: imageData, path: imagePath } = frame.file
    // The display prefers `mediaPath` to `path`, so the value of the earlier video has to be reset
    // together with the new file name.
    changeFormNode({ id, mediaData, path, mediaPath: '', imageData, imagePath })
    return video
  }

  return (
    <FormItemCard title={title} titleOf={data} isMissing={isMissing}>
      <FaceVideoUploader
        value={formAssetUrl(mediaData, mediaPath || path)}
        upload={upload}
        uploadFinally={() => changeFormNode({ id, isUploading: false })}
      />
    </FormItemCard>
  )
}
