/*
 * Offers one row of faces: a camera tile, faces that the image history does not hold, then the
 * recent images. The chosen face lives in the `choice` that is passed in; this code reads it and
 * calls back with choose or pickPhoto. While a photo is being sent, its preview takes the place of
 * the camera tile, so a second upload cannot be started from here.
 */
import { useStore } from 'zustand'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { RecentImageRow } from '#/domain/forms/photos/RecentImageRow'
import type { RecentImage } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { formAssetUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { useFileUrl } from '../tools/useFileUrl'
import { type Face, toFace } from './Face'
import styles from './FacePicker.module.css'
import type { FaceChoice } from './useFaceChoice'

/** Nearly twice a tile: of a wide photo it shows the middle. */
const THUMB_PX = 110

interface FacePickerProps {
  choice: FaceChoice
  /** One that the user may want again. */
  earlier?: Face
}

const urlOf = ({ imageUrl, path }: Face) => formAssetUrl(imageUrl, path)

/** Whose face goes into a film: a new photo, or one of the recent ones. */
export function FacePicker({ choice, earlier }: FacePickerProps) {
  const { face, choose, pickPhoto, sending } = choice
  const recent = useStore(imageHistoryStore, state => state.data)
  // Photos are compared by file name, not by folder. If `earlier` and `face` are both a.jpg, one
  // tile is shown for them; once the history holds a.jpg, that tile goes and the recent row shows
  // the photo instead.
  const isRecent = (photo: Face) => recent.some(({ filename }) => filename === photo.imageUrl)
  // Undefined when the chosen face is not among the recent images; the mark then falls on one of
  // the other tiles.
  const currentId = recent.find(({ filename }) => filename === face?.imageUrl)?.id
  // A photo that the server has known for long stands nowhere else.
  const others = [earlier, face].filter(
    (photo, index, all): photo is Face =>
      photo !== undefined &&
      !isRecent(photo) &&
      all.findIndex(each => each?.imageUrl === photo.imageUrl) === index,
  )

  // The choice is made at once, and the history is updated without waiting for its answer.
  function pick(image: RecentImage) {
    choose(toFace(image))
    void imageHistoryStore.getState().resetImageHistory(image.id, true)
  }

  // The status element is rendered even when empty, since screen readers announce changes inside a
  // live region that already exists. Deleting the chosen recent image moves the choice to its
  // neighbour, or passes undefined to choose if there is none; deleting another image leaves the
  // choice alone.
  return (
    <div className={styles.picker}>
      <span role="status" className={styles.progress}>
        {sending && i18n.get('UploadGuide_Uploading_Status')}
      </span>
      {sending ? (
        <Sending photo={sending} />
      ) : (
        <PictureTile
          className={styles.add}
          aria-label={i18n.get('PostDetails_Upload_Button')}
          onClick={pickPhoto}
        >
          <SvgIcon icon="base-camera" size={24} />
        </PictureTile>
      )}
      {others.map(photo => (
        <PictureTile
          key={photo.imageUrl}
          src={fittingImageUrl(urlOf(photo) ?? '', THUMB_PX)}
          isChosen={photo.imageUrl === face?.imageUrl}
          className={styles.face}
          aria-label={i18n.get('Business_Recent_Action')}
          aria-pressed={photo.imageUrl === face?.imageUrl}
          onClick={() => choose(photo)}
        />
      ))}
      <RecentImageRow
        currentId={currentId}
        addressOf={image => urlOf(toFace(image))}
        onPick={pick}
        onDeleted={({ id }, neighbour) => id === currentId && choose(neighbour && toFace(neighbour))}
        hasTick={false}
        className={styles.recent}
        itemClassName={styles.face}
      />
    </div>
  )
}

/**
 * Shows the local file, as there is no stored address yet. Being separate, it calls useFileUrl
 * only while a photo is on its way.
 */
function Sending({ photo }: { photo: File }) {
  const url = useFileUrl(photo)
  return (
    <PictureTile src={url} className={styles.add}>
      <span className={styles.busy}>
        <Spinner size={24} color="white" />
      </span>
    </PictureTile>
  )
}
