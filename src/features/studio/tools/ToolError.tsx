/*
 * Shows a photo that a tool refused, why, and what the user can do about it. The photo is measured
 * as it loads, and if it exceeds the tool's size limit a smaller copy is offered. Both that copy
 * and a newly picked photo go through goOn, which either hands the file back to the caller or
 * starts the tool.
 */
import { type SyntheticEvent, useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { type PhotoTool, studioToolLimits } from '#/domain/runs/model/studioTools'
import { openTool, pickToolPhoto } from '#/domain/runs/tools/pickToolPhoto'
import { i18n } from '#/foundation/i18n/i18n'
import { compressImage } from '#/foundation/media/compressImage'
import { PopupId } from '#/foundation/popupIds'
import { closeOnceCovered, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import styles from './ToolError.module.css'
import { photoLimits, ToolLimits } from './ToolLimits'
import { toolIntroOf } from './toolIntros'
import { useFileUrl } from './useFileUrl'

/** The tool may sharpen what the copy has lost. */
const COPY_QUALITY = 0.92

export interface ToolErrorProps {
  type: PhotoTool
  /** The photo that did not fit. */
  file: File
  /** Why not, in the user's language. */
  msg: string
  /** Takes another photo back to where the first one came from, instead of starting the tool on it. */
  onPick?: (file: File) => void
}

const close = () => void popStack(PopupId.AtomicError)

/** A photo that a tool cannot work with stays in sight, with the reason and the way on. */
export function ToolError({ type, file, msg, onPick }: ToolErrorProps) {
  const photo = useFileUrl(file)
  // A file the browser can't show leaves an empty place instead of a broken image.
  const [isBroken, setIsBroken] = useState(false)
  // False until the photo has loaded, so picking another one is the primary button at first and
  // steps back when the smaller copy is offered.
  const [isLarge, setIsLarge] = useState(false)
  // A tool without a limit gets infinity: no side exceeds it, so no smaller copy is offered.
  const maxWHLimit = studioToolLimits[type]?.maxWHLimit ?? Number.POSITIVE_INFINITY

  useEffect(() => {
    tracker.visit.atomic_error_entry({ type })
  }, [type])

  function goOn(another: File) {
    // With onPick the caller decides what follows, and this screen closes at once. Without it the
    // tool opens first, and this screen is closed by closeOnceCovered.
    if (onPick) {
      onPick(another)
      close()
      return
    }
    openTool(type, another)
    closeOnceCovered(PopupId.AtomicError)
  }

  // Reached only when a side is over the limit, so maxW and maxH are finite here.
  const takeSmallerCopy = async () =>
    goOn(await compressImage({ file, maxW: maxWHLimit, maxH: maxWHLimit, quality: COPY_QUALITY }))

  function measure({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    // The longer side decides: with a limit of 4000, 5000 by 3000 is too large and 4000 by 4000 is
    // not.
    setIsLarge(Math.max(currentTarget.naturalWidth, currentTarget.naturalHeight) > maxWHLimit)
  }

  return (
    <div className={styles.page}>
      <Header title={i18n.get('Atomic_Error_Title')} onBack={close} />
      <div className={styles.photo}>
        {photo && !isBroken && <img src={photo} alt="" onLoad={measure} onError={() => setIsBroken(true)} />}
      </div>
      <section>
        <h2 className={styles.heading}>{i18n.get('Atomic_Error_Reason')}</h2>
        <p className={styles.text}>{msg}</p>
      </section>
      {isLarge && (
        <Button size="large" block onClick={() => void takeSmallerCopy()}>
          {i18n.get('Atomic_Error_Smaller_Button')}
        </Button>
      )}
      <Button
        type={isLarge ? 'secondary' : 'primary'}
        size="large"
        block
        onClick={() => pickToolPhoto(type, goOn)}
      >
        {i18n.get('Atomic_Error_Action')}
      </Button>
      <section className={styles.limits}>
        <h2 className={styles.heading}>{i18n.get('Atomic_Error_Limit')}</h2>
        <ToolLimits limits={photoLimits(toolIntroOf(type))} />
      </section>
    </div>
  )
}
