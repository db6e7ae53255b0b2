/*
 * Edits the group photo: its picture, the marks on the faces that are to be replaced, and the
 * choice of those faces in the settings. The chosen faces aren't kept in the photo but are items
 * of their own, tied to it by position.
 */
import { findFace, removeGroupPhoto } from '#/domain/forms/faces/chosenFaces'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { resultShape } from '#/domain/forms/model/resultShape'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { FacesToReplace } from '../controls/FacesToReplace'
import type { ItemFiles, ItemsProps } from '../ItemProps'
import { BuildImageUploader } from './BuildImageUploader'
import { ImageItemCard } from './ImageItemCard'
import { MarkedFaces } from './MarkedFaces'

interface GroupPhotoItemEditorProps extends ItemsProps {
  item: FormItemOf<'groupPhoto'>
  files: ItemFiles
}

/** A photo of several people, whose faces others can replace. */
export function GroupPhotoItemEditor({ item, items, onChange, files }: GroupPhotoItemEditorProps) {
  // The boxes belong to the stored photo, so they aren't drawn while another is coming.
  const isComing = item.id in files.coming
  const src = appFormAssetUrl(files.appId, item.imgData, item.path)
  // The index in maskBox is the position of a face. With three boxes and face items at 0 and 2,
  // the first and the third box are marked.
  const chosen = item.maskBox.filter((_, position) => findFace(items, position))
  return (
    <ImageItemCard
      isWide
      item={item}
      items={items}
      onChange={onChange}
      isBusy={isComing}
      picture={
        <BuildImageUploader isWide item={item} items={items} files={files}>
          {src && !isComing && <MarkedFaces src={src} boxes={chosen} shape={resultShape(items)} />}
        </BuildImageUploader>
      }
      settings={src && <FacesToReplace group={item} src={src} items={items} onChange={onChange} />}
      onDelete={() => onChange(removeGroupPhoto)}
    />
  )
}
