/*
 * Shows the portraits cut from one photo as tiles, reports the one that is tapped and closes
 * itself. Closing by the header reports nothing, so a caller hears of a choice or of nothing at
 * all.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { useFileUrl } from '../tools/useFileUrl'
import styles from './FaceChooser.module.css'

/**
 * File names serve as keys of the tiles, so they must differ within one list.
 */
export interface FaceChooserProps {
  /** Portraits, cut out of one photo. */
  faces: File[]
  onChoose: (face: File) => void
}

const close = () => void popStack(PopupId.FaceChooser)

/** Asks who of a group photo is meant. */
export function FaceChooser({ faces, onChoose }: FaceChooserProps) {
  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('FaceSwap_UploadImage_Title')} onClose={close} />
      <div className={styles.faces}>
        {faces.map((face, index) => (
          <Portrait
            key={face.name}
            face={face}
            label={`${i18n.get('FaceSwap_UploadImage_Title')} ${index + 1}`}
            onClick={() => {
              onChoose(face)
              close()
            }}
          />
        ))}
      </div>
    </div>
  )
}

function Portrait({ face, label, onClick }: { face: File; label: string; onClick: () => void }) {
  // The hook is the reason for a component of its own: called in the parent's loop, it would run a
  // varying number of times.
  const url = useFileUrl(face)
  return <PictureTile src={url} size={96} aria-label={label} onClick={onClick} />
}
