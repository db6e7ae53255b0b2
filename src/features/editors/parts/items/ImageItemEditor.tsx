/*
 * Edits a plain picture of the form, one that isn't a face of the group photo. It fills an
 * ImageItemCard by the item's lock: a locked item gets an uploader for the creator, an open one a
 * placeholder for what people will bring.
 */
import { removeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { ItemFiles, ItemsProps } from '../ItemProps'
import { BuildImageUploader } from './BuildImageUploader'
import { ImageItemCard } from './ImageItemCard'
import { PeoplesPicture } from './PeoplesPicture'
import { UserUploadSwitch } from './UserUploadSwitch'
import { useLockMode } from './useLockMode'

interface ImageItemEditorProps extends ItemsProps {
  item: FormItemOf<'cnet'>
  files: ItemFiles
}

/** A picture of the creator's, or one that people bring. */
export function ImageItemEditor({ item, items, onChange, files }: ImageItemEditorProps) {
  // The hook gets the whole item and onChange, so the switch below needs only the resulting
  // function.
  const changeLockMode = useLockMode(item, onChange)
  // The same upload state blocks the card's settings and is passed to the switch. Deleting goes by
  // id and starts from the present items.
  return (
    <ImageItemCard
      item={item}
      items={items}
      onChange={onChange}
      isBusy={item.id in files.coming}
      picture={
        item.isLock ? (
          <BuildImageUploader item={item} items={items} files={files} />
        ) : (
          <PeoplesPicture title={item.title} />
        )
      }
      footer={
        <UserUploadSwitch
          isLock={item.isLock}
          isUploading={item.id in files.coming}
          changeLockMode={changeLockMode}
        />
      }
      onDelete={() => onChange(present => removeItem(present, item.id))}
    />
  )
}
