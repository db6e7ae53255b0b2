import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { SizePreset } from '#/foundation/config/formConstants'
import type { UploadReports } from '../images/uploadReports'
import { useFormFiles } from '../images/useFormFiles'
import type { FaceItem } from './findNextFace'
import { GroupPhotoPreview } from './GroupPhotoPreview'

interface GroupPhotoFormItemProps extends UploadReports {
  node: FormItemOf<'groupPhoto'>
  /** The pictures of the faces. */
  nodes: FaceItem[]
  /** The shape of the result: the group picture is cropped like it. */
  sizeInfo: SizePreset
  /** Faces that a run found empty. */
  emptyIds?: string[]
  hasTransition?: boolean
}

/** The creator's group picture, on which the user gives each face a photo. */
export function GroupPhotoFormItem({ node, ...preview }: GroupPhotoFormItemProps) {
  const src = useFormFiles().addressOf(node.imgData, node.path)
  return (
    src && <GroupPhotoPreview {...preview} src={src} faceBoxes={node.maskBox} loading={node.isProcessing} />
  )
}
