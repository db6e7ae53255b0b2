import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import styles from './Guide2UploadFace.module.css'

const SKIN = '#eeb08c'
const SHADE = '#d98f6c'
const HAIR = '#3a2440'
const INK = '#2b2140'

/** Shows, before the first face is uploaded, which photos work. */
export function Guide2UploadFace({ closeCallback }: { closeCallback?: () => void }) {
  function choosePhoto() {
    popStack(PopupId.Guide2UploadFace)
    closeCallback?.()
  }

  return (
    <DialogContent
      title={i18n.get('UploadGuide_FirstUpload_Title')}
      actions={
        <Button block size="large" onClick={choosePhoto}>
          {i18n.get('UploadGuide_FirstUpload_Button')}
        </Button>
      }
    >
      <p className={styles.lead}>{i18n.get('UploadGuide_FirstUpload_Desc')}</p>
      <PhotoExample kind="good" />
      <p className={styles.divider}>{i18n.get('UploadGuide_FirstUpload_Divider')}</p>
      <div className={styles.row}>
        <PhotoExample kind="sideView" label={i18n.get('UploadGuide_FirstUpload_SideView')} />
        <PhotoExample kind="faceCovered" label={i18n.get('UploadGuide_FirstUpload_FaceCovered')} />
        <PhotoExample kind="incompleteFace" label={i18n.get('UploadGuide_FirstUpload_IncompleteFace')} />
      </div>
    </DialogContent>
  )
}

type PhotoKind = 'good' | 'sideView' | 'faceCovered' | 'incompleteFace'

function FrontFace({ isCovered = false }: { isCovered?: boolean }) {
  return (
    <>
      <path d="M25 96c0-22 10-66 10-66 2-16 40-16 42 0 0 0 10 44 10 66Z" fill={HAIR} />
      <path d="M18 100c2-18 18-22 30-22h16c12 0 28 4 30 22Z" fill="var(--purple-600)" />
      <path d="M48 68h16v14c0 8-16 8-16 0Z" fill={SHADE} />
      <path d="M36 42c0-28 40-28 40 0v12c0 28-40 28-40 0Z" fill={SKIN} />
      <path d="M35 46c0-10 3-16 12-18 10 6 20 6 30 2 0 0 0-16-21-16S35 30 35 46Z" fill={HAIR} />
      {isCovered ? (
        <path d="M38 43h15l3 2 3-2h15c0 16-16 15-18 5-2 10-18 11-18-5Z" fill={INK} />
      ) : (
        <g fill={INK}>
          <circle cx="47" cy="48" r="2.4" />
          <circle cx="65" cy="48" r="2.4" />
        </g>
      )}
      <path d="M51 64q5 4 10 0" fill="none" stroke={INK} strokeWidth="2.2" strokeLinecap="round" />
    </>
  )
}

function SideFace() {
  return (
    <>
      <path d="M24 96c0-16 2-40 10-62 8-20 40-20 42 2l-10 60Z" fill={HAIR} />
      <path d="M18 100c2-18 18-22 30-22h14c12 0 26 4 28 22Z" fill="var(--purple-600)" />
      <path d="M46 64h16v18c0 8-16 8-16 0Z" fill={SHADE} />
      <path d="M46 30c16-10 32-4 32 10l7 12-7 3v8c0 8-10 10-18 8-10-2-18-14-14-41Z" fill={SKIN} />
      <path d="M44 44c0-12 12-18 34-12-2-18-40-18-42 2v26c6 0 8-8 8-16Z" fill={HAIR} />
      <circle cx="71" cy="46" r="2.2" fill={INK} />
      <path d="M70 62q4 1 7-1" fill="none" stroke={INK} strokeWidth="2.2" strokeLinecap="round" />
    </>
  )
}

/** A drawn portrait that shows which photos work, with a tick or a cross. */
function PhotoExample({ kind, label }: { kind: PhotoKind; label?: string }) {
  const isGood = kind === 'good'
  return (
    <figure className={classNames(styles.example, isGood && styles.good)}>
      <svg viewBox="0 0 112 100" preserveAspectRatio="xMidYMid slice" className={styles.photo} aria-hidden>
        <rect width="112" height="100" fill={isGood ? 'var(--purple-100)' : 'var(--gray-200)'} />
        <g transform={kind === 'incompleteFace' ? 'translate(40 14) scale(1.1)' : undefined}>
          {kind === 'sideView' ? <SideFace /> : <FrontFace isCovered={kind === 'faceCovered'} />}
        </g>
      </svg>
      <PictureBadge size={20} className={styles.mark}>
        <SvgIcon icon={isGood ? 'base-check' : 'base-close'} size={12} />
      </PictureBadge>
      {label && <figcaption className={styles.label}>{label}</figcaption>}
    </figure>
  )
}
