/*
 * Gives one face its input in two forms: a small slot, and a panel with the uploader in its place
 * while the parent marks the face as active. The slot asks to be opened when there are recent
 * pictures, and otherwise takes and uploads a photo itself. Both hand onChoose to the upload, and
 * the parent moves on when it is called; the panel also reports its width, which the parent needs
 * to place it.
 */
import { useLayoutEffect, useRef } from 'react'
import { useStore } from 'zustand'
import { requireLogin } from '#/account/requireLogin'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { usePhotoDrop } from '#/domain/forms/photos/usePhotoDrop'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { usePressOutside } from '#/ui-kit/hooks/usePressOutside'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ReferenceImageUploader } from '../images/ReferenceImageUploader'
import type { UploadReports } from '../images/uploadReports'
import { useReferenceImage } from '../images/useReferenceImage'
import { useLocalUpload } from '../useLocalUpload'
import type { FaceItem } from './findNextFace'
import styles from './GroupPhoto.module.css'

interface FaceInputProps extends UploadReports {
  node: FaceItem
  label: string
  /** Its recent pictures are open. */
  isActive: boolean
  showError: boolean
  onActivate: () => void
  onLeave: () => void
  /** The face has its picture. */
  onChoose: () => void
  onPanelWidth: (width: number) => void
}

/** The input for one face: a small picture that opens the recent ones. */
export function FaceInput(props: FaceInputProps) {
  // Two components, not one with a switch inside: opening or closing the panel unmounts the other
  // form, so neither keeps its hook state across the change.
  return props.isActive ? <FacePanel {...props} /> : <FaceSlot {...props} />
}

function FacePanel({ node, onLeave, onChoose, onPanelWidth, ...rest }: FaceInputProps) {
  const panelRef = useRef<HTMLDivElement>(null)
  usePressOutside(panelRef, true, onLeave)
  // It grows when the last upload joins the recent pictures.
  useLayoutEffect(() => {
    // Measured before the browser paints, then again when the size changes. The effect starts anew
    // with another onPanelWidth, so the parent should pass a stable function, such as a state
    // setter.
    const panel = panelRef.current
    if (!panel) return
    onPanelWidth(panel.offsetWidth)
    return observeSize(panel, element => onPanelWidth(element.offsetWidth))
  }, [onPanelWidth])

  const { onUploadClick, onUploadComplete, onUploadResult } = rest
  return (
    <div ref={panelRef} className={styles.panel}>
      <ReferenceImageUploader
        data={node}
        isShowTitle={false}
        isInGroupPhoto
        onChoose={onChoose}
        onUploadClick={onUploadClick}
        onUploadComplete={onUploadComplete}
        onUploadResult={onUploadResult}
      />
    </div>
  )
}

function FaceSlot({ node, label, showError, onActivate, onChoose, ...reports }: FaceInputProps) {
  const hasHistory = useStore(imageHistoryStore, state => state.hasHistory)
  const image = useReferenceImage(node.id, { refreshesHistory: true, ...reports })
  const { sending, failed, send } = useLocalUpload(file => image.upload(file, onChoose), image.endUpload)

  // The photo on its way comes before a failed one, and both before the stored picture, so the
  // slot shows what the user gave last.
  const shown = sending?.address ?? failed?.address ?? image.imageUrl
  const isBusy = node.isUploading || sending !== undefined
  const { isOver, target } = usePhotoDrop(file => {
    // Lock and busy are checked here too, since a drop is no click on the button. A drop uploads
    // at once, even where a tap would open the recent pictures.
    if (!node.isLock && !isBusy) requireLogin('none', () => void send(file))
  })

  function tap() {
    if (hasHistory) return onActivate()
    // The failed file is still at hand and is sent again, without asking for another photo.
    if (failed) return void send(failed.file)
    reports.onUploadClick?.()
    requireLogin('none', () => {
      reports.onUploadResult?.('click')
      takePhoto(file => void send(file))
    })
  }

  return (
    <button
      type="button"
      {...target}
      className={classNames(styles.slot, showError && styles.error, isOver && styles.chosen)}
      aria-label={failed ? `${label}. ${i18n.get('Chatbot_Message_Try_Again')}` : label}
      disabled={node.isLock || isBusy}
      onClick={tap}
    >
      {shown ? <img src={shown} alt="" /> : <SvgIcon icon="base-camera" size={24} />}
      {(node.isLock || isBusy || failed) && (
        <span className={styles.veil}>
          {isBusy ? (
            <Spinner size={20} color="white" />
          ) : (
            <SvgIcon icon={node.isLock ? 'base-lock' : 'base-reGenerate'} size={20} />
          )}
        </span>
      )}
    </button>
  )
}
