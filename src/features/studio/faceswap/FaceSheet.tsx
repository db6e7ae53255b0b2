/*
 * Lets the user choose a face for one film and starts the run, in a sheet that two popups share
 * through thin wrappers. useFaceChoice holds the face and useSwap runs the swap; the button brings
 * the two together. The callback given to useSwap closes the sheet and, unless it was opened from
 * a result, opens the result popup with the run's track id.
 */
import { useRef } from 'react'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import type { SwapParams } from '#/foundation/api/records/runs'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { FacePicker } from './FacePicker'
import styles from './FaceSheet.module.css'
import { SwapButton } from './SwapButton'
import { useFaceChoice } from './useFaceChoice'
import { useSwap } from './useSwap'

export interface FaceSheetProps {
  templateId: Id
  /** As its card shows it. */
  template?: FaceSwapTemplate
  galleryId?: Id
  /** "task": the film is made once more from a result, where the user stays. */
  source?: string
  /** What the earlier result was made from. */
  initParam?: Partial<SwapParams>
}

/** For a film on a wall, without opening it. */
export const FaceSwapDetailBottomTestAPopup = (props: FaceSheetProps) => (
  <FaceSheet {...props} popup={PopupId.FaceSwapDetailBottomTestAPopup} />
)

/** For a film that is made once more. */
export const FaceSwapGenerate = (props: FaceSheetProps) => (
  <FaceSheet {...props} popup={PopupId.FaceSwapGenerate} />
)

/** Chooses the face for a film. */
function FaceSheet({
  templateId,
  template,
  galleryId,
  source,
  initParam,
  popup,
}: FaceSheetProps & { popup: PopupId }) {
  // Each wrapper passes its own popup id, so the sheet takes down the popup it was opened as.
  const close = () => void popStack(popup)
  const footRef = useRef<HTMLDivElement>(null)
  const choice = useFaceChoice()
  const isFromResult = source === 'task'
  const { isRunning, swap } = useSwap(trackId => {
    close()
    if (!isFromResult) openStack(PopupId.AppResult, { trackId })
  })
  const { images, generateTotal, downloadTotal } = initParam ?? {}
  // Missing parameters and an empty image list both leave this undefined, and the picker then gets
  // no earlier face.
  const [earlier] = images ?? []
  // Without the card's template, the id and the two totals of the earlier run stand in for it,
  // both for the button and for the swap.
  const subject = template ?? { id: templateId, generateTotal, downloadTotal }

  function create() {
    // The corner of the button's place on the screen, measured at the tap. It is passed on only
    // from a result; otherwise spreading false adds nothing.
    const { x, y } = footRef.current?.getBoundingClientRect() ?? { x: 0, y: 0 }
    void swap({
      template: subject,
      face: choice.face,
      galleryId,
      ...(isFromResult && { animateStartPos: [x, y] }),
    })
  }

  // The empty path comes before the spread, so an earlier image that has a path of its own keeps
  // it.
  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('FaceSwap_UploadImage_Title')} onClose={close} />
      <div className={styles.content}>
        <FacePicker choice={choice} earlier={earlier && { path: '', ...earlier }} />
        <div ref={footRef}>
          <SwapButton
            template={subject}
            size="xlarge"
            isBusy={isRunning || choice.sending !== undefined}
            onClick={create}
          />
        </div>
      </div>
    </div>
  )
}
