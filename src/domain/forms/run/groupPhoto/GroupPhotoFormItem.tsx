import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { SizePreset } from '#/foundation/config/formConstants'
import { useFormLook } from '../formLook'
import type { UploadReports } from '../images/uploadReports'
import { useFormFiles } from '../images/useFormFiles'
import { FaceChooser } from './FaceChooser'
import { FaceInputs } from './FaceInputs'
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
export function GroupPhotoFormItem({ node, sizeInfo, hasTransition, ...inputs }: GroupPhotoFormItemProps) {
  const src = useFormFiles().addressOf(node.imgData, node.path)
  const look = useFormLook()
  const isTest = useStore(commercialStore, state => state.groupPhotoUITest === 'Test_v1')
  const hasFacePicker = isTest && look === 'phone'
  const Inputs = hasFacePicker ? FaceChooser : FaceInputs
  return (
    src && (
      <GroupPhotoPreview
        src={src}
        faceBoxes={node.maskBox}
        sizeInfo={sizeInfo}
        // Inputs beside the faces need the room; small pictures lie on the photo, and on a large photo there is enough.
        isSquare={!hasFacePicker && look === 'phone'}
        hasTransition={hasTransition}
      >
        {layout => (
          // Another shape crops other faces away, and the positions change.
          <Inputs key={sizeInfo.sizeId} {...inputs} layout={layout} />
        )}
      </GroupPhotoPreview>
    )
  )
}
