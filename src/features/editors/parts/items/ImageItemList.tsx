/*
 * Sorts the pictures of a form into two groups and gives each item its editor. The group photo
 * comes first, with its faces below it; then come film or letters, and last the plain pictures. It
 * also has the recent pictures loaded, which the uploaders read from the shared store.
 */
import { useEffect } from 'react'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { findItem, isPositionCnet, itemsOf } from '#/domain/forms/model/FormItem'
import type { ItemFiles, ItemsProps } from '../ItemProps'
import { SettlingList } from '../SettlingList'
import { FaceItemEditor } from './FaceItemEditor'
import { GroupPhotoItemEditor } from './GroupPhotoItemEditor'
import { ImageItemEditor } from './ImageItemEditor'
import styles from './ImageItemList.module.css'
import { VideoItemEditor } from './VideoItemEditor'
import { WordArtItemEditor } from './WordArtItemEditor'

interface ImageItemListProps extends ItemsProps {
  files: ItemFiles
}

/** All pictures of a form: the group photo with its faces, a film or letters, and the plain ones. */
export function ImageItemList(props: ImageItemListProps) {
  const { items } = props
  const pictures = itemsOf(items, 'cnet')
  // Shown by their place in the photo, not in the order in which they were chosen: positions 2, 0,
  // 1 become 0, 1, 2.
  const faces = pictures.filter(isPositionCnet).toSorted((a, b) => a.position - b.position)
  const group = findItem(items, 'groupPhoto')
  // One of the two at most.
  const others = [...itemsOf(items, 'video'), ...itemsOf(items, 'wordArt')]
  // Faces are left out, as they have their place under the group photo and would otherwise show
  // twice.
  const cards = [...others, ...pictures.filter(item => !isPositionCnet(item))]

  // Asked for when the list mounts, not by each uploader, so one request serves them all. Nothing
  // waits for it: the uploaders offer the recent row once the store has a history.
  useEffect(() => {
    void imageHistoryStore.getState().updateImageHistory()
  }, [])

  return (
    <>
      {group && (
        <div className={styles.group}>
          <GroupPhotoItemEditor {...props} item={group} />
          <SettlingList
            className={styles.faces}
            items={faces}
            keyOf={({ id }) => id}
            render={item => <FaceItemEditor {...props} item={item} />}
          />
        </div>
      )}
      <SettlingList
        className={styles.list}
        items={cards}
        keyOf={({ id }) => id}
        render={item => {
          if (item.type === 'video') return <VideoItemEditor {...props} item={item} />
          if (item.type === 'wordArt') return <WordArtItemEditor {...props} item={item} />
          // After the two checks only cnet items are left, and the type of item is narrowed to
          // match. A further kind of card would need its own check above.
          return <ImageItemEditor {...props} item={item} />
        }}
      />
    </>
  )
}
