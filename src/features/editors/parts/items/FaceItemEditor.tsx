/*
 * Edits one face of the group photo, in one of two layouts. A face whose picture the creator
 * brings, or one that has settings, gets a full ImageItemCard; otherwise a single row is enough.
 * Both share the cropped face, the upload switch and the delete action, which are built once
 * before the layout is chosen. Changes go to onChange as functions of the present items.
 */
import { isLastFace, toggleFace } from '#/domain/forms/faces/chosenFaces'
import { type FormItemOf, findItem, itemsOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildFormItemCard } from '../BuildFormItemCard'
import { CnetChipList } from '../controls/CnetChipList'
import { hasSettings } from '../controls/controlRules'
import { FaceCropImage } from '../controls/FaceCropImage'
import type { ItemFiles, ItemsProps } from '../ItemProps'
import { BuildImageUploader } from './BuildImageUploader'
import { DeleteButton } from './DeleteButton'
import styles from './FaceItemEditor.module.css'
import { ImageItemCard } from './ImageItemCard'
import { PeoplesPicture } from './PeoplesPicture'
import { UserUploadSwitch } from './UserUploadSwitch'
import { useLockMode } from './useLockMode'

const FACE_PX = 48

interface FaceItemEditorProps extends ItemsProps {
  /**
   * The position is required here, though other cnet items may lack it. It is the index of the
   * face in the group's maskBox and the key for removing it.
   */
  item: FormItemOf<'cnet'> & { position: number }
  files: ItemFiles
}

/** A face of the group photo that is replaced: by one that people bring, or by the creator's choice. */
export function FaceItemEditor({ item, items, onChange, files }: FaceItemEditorProps) {
  const { isLock, position, title } = item
  const changeLockMode = useLockMode(item, onChange)
  const group = findItem(items, 'groupPhoto')
  // The faces that people bring a picture for. Plain pictures without a position don't count.
  const openFaces = itemsOf(items, 'cnet').filter(other => other.position !== undefined && !other.isLock)
  // The last face has to stay, and this text both blocks the button and explains it.
  const refusal = isLastFace(items) ? i18n.get('FormV2_Group_Photo_OneFaceTooltip') : undefined
  // Goes by position through toggleFace, and starts from the items present at that moment, so that
  // it doesn't undo a change made since this render.
  const remove = () => onChange(present => toggleFace(present, position))
  // Without a group photo there is nothing to cut the face from, and both layouts leave this part
  // out.
  const face = group && (
    <>
      <FaceCropImage
        src={appFormAssetUrl(files.appId, group.imgData, group.path) ?? ''}
        maskBox={group.maskBox[position]}
        renderSize={FACE_PX}
      />
      <SvgIcon icon="base-link" size={16} className={styles.link} />
    </>
  )
  // With fewer than two open faces the switch is told that this is the last upload left to people.
  const modeSwitch = (
    <UserUploadSwitch
      isBare
      isLock={isLock}
      isUploading={item.id in files.coming}
      isLastUserUpload={openFaces.length < 2}
      changeLockMode={changeLockMode}
    />
  )

  if (isLock || hasSettings(item)) {
    return (
      <ImageItemCard
        item={item}
        items={items}
        onChange={onChange}
        isBusy={item.id in files.coming}
        picture={
          isLock ? (
            <BuildImageUploader item={item} items={items} files={files} />
          ) : (
            <PeoplesPicture title={title} />
          )
        }
        footer={
          <>
            {face}
            {modeSwitch}
          </>
        }
        deleteRefusal={refusal}
        onDelete={remove}
      />
    )
  }
  // Only open faces without settings get here, which is why isLock is plainly false. The chips sit
  // in the row itself, as there is no panel to open.
  return (
    <BuildFormItemCard isLock={false} className={styles.row}>
      {face}
      <div className={styles.controls}>
        <CnetChipList item={item} onChange={onChange} />
      </div>
      {modeSwitch}
      <DeleteButton title={title} refusal={refusal} onDelete={remove} />
    </BuildFormItemCard>
  )
}
