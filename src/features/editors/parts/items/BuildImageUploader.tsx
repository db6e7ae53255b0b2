/*
 * Shows the picture of one form item in a PhotoBox and lets the creator replace it, by a file or
 * by one of the recent pictures. Both ways end in files.takePicture with the item's id, and
 * files.coming tells what is under way for that id. The recent row depends on imageHistoryStore,
 * which is only read here, so something else has to fill it.
 */
import type { ReactNode } from 'react'
import { useStore } from 'zustand'
import { itemPictureUrl } from '#/domain/build/form/itemPictureUrl'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { resultShape } from '#/domain/forms/model/resultShape'
import { RecentImageRow } from '#/domain/forms/photos/RecentImageRow'
import { PhotoBox } from '#/domain/forms/run/images/PhotoBox'
import photoBox from '#/domain/forms/run/images/PhotoBox.module.css'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { classNames } from '#/ui-kit/classNames'
import type { ControlledItem } from '../controls/controlRules'
import type { ItemFiles } from '../ItemProps'
import styles from './BuildImageUploader.module.css'

interface BuildImageUploaderProps {
  item: ControlledItem
  items: FormItem[]
  files: ItemFiles
  /** As wide as its card. */
  isWide?: boolean
  /** Lies over the picture. */
  children?: ReactNode
}

/** The place of a picture that the creator brings. */
export function BuildImageUploader(props: BuildImageUploaderProps) {
  const { item, items, files, isWide = false, children } = props
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  // The item keeps no history id, so the entry is looked up by filename and path together.
  // Undefined means that no recent picture is the present one.
  const currentId = useStore(
    imageHistoryStore,
    ({ data }) => data.find(({ filename, path }) => filename === item.imgData && path === item.path)?.id,
  )
  const { appId, coming, takePicture } = files
  const renderRecent = (close: () => void) => (
    <RecentImageRow
      currentId={currentId}
      addressOf={({ filename, path }) => appFormAssetUrl(appId, filename, path)}
      onPick={image => {
        // The row closes at once and doesn't wait for the picture to be taken.
        void takePicture(item.id, image)
        close()
      }}
      // The app keeps a picture that its creator doesn't want to be offered any more.
      onDeleted={() => {}}
      className={photoBox.recent}
    />
  )
  // An entry in coming goes before the stored picture. isBusy asks whether the key exists, not
  // what it holds, so an entry has to be removed when the upload ends: one set to undefined would
  // still count as busy.
  return (
    <div className={classNames(styles.place, isWide && styles.wide)}>
      <PhotoBox
        value={coming[item.id] ?? itemPictureUrl(item, appId)}
        sizeInfo={resultShape(items)}
        invitation={item.type === 'groupPhoto' ? 'FormV2_Group_Photo_Upload' : 'FormV2_Image_Upload'}
        isBusy={item.id in coming}
        upload={file => takePicture(item.id, file)}
        recent={hasHistory ? renderRecent : undefined}
      >
        {children}
      </PhotoBox>
    </div>
  )
}
