import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { LogCategory, logger } from '#/foundation/log/logger'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { getVideoFirstFrame } from '#/foundation/media/getVideoFirstFrame'
import { REFUSED_FILE_CODE } from '#/foundation/net/errorText'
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
    changeFormNode({ id, isUploading: true })
    try {
      const [imageData] = await getVideoFirstFrame(file, files.pubId)
      const [newVideo, newPath] = await files.upload(file, { mediaType: 'video' })
      changeFormNode({ id, mediaData: newVideo, imageData, path: newPath, mediaPath: '' })
    } catch (error) {
      const isForbidden = Number((error as Error).message) === REFUSED_FILE_CODE
      const category = isForbidden ? LogCategory.BUSINESS_ERROR : LogCategory.APP_DETAIL
      logger.error(category, 'A video could not be uploaded', error)
      throw error
    }
  }

  return (
    <FormItemCard title={title} isMissing={isMissing}>
      <FaceVideoUploader
        value={formAssetUrl(mediaData, mediaPath || path)}
        upload={upload}
        uploadFinally={() => changeFormNode({ id, isUploading: false })}
      />
    </FormItemCard>
  )
}
