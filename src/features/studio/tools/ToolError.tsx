import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { PhotoTool } from '#/domain/runs/model/studioTools'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { closeOnceCovered, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { openTool, pickToolPhoto } from './pickToolPhoto'
import styles from './ToolError.module.css'
import { photoLimits, ToolLimits } from './ToolLimits'
import { toolIntroOf } from './toolIntros'
import { useFileUrl } from './useFileUrl'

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
  const [isBroken, setIsBroken] = useState(false)

  useEffect(() => {
    tracker.visit.atomic_error_entry({ type })
  }, [type])

  function chooseAnother() {
    pickToolPhoto(type, another => {
      if (onPick) {
        onPick(another)
        close()
        return
      }
      openTool(type, another)
      closeOnceCovered(PopupId.AtomicError)
    })
  }

  return (
    <div className={styles.page}>
      <Header title={i18n.get('Atomic_Error_Title')} onBack={close} />
      <div className={styles.photo}>
        {photo && !isBroken && <img src={photo} alt="" onError={() => setIsBroken(true)} />}
      </div>
      <section>
        <h2 className={styles.heading}>{i18n.get('Atomic_Error_Reason')}</h2>
        <p className={styles.text}>{msg}</p>
      </section>
      <Button size="large" block onClick={chooseAnother}>
        {i18n.get('Atomic_Error_Action')}
      </Button>
      <section className={styles.limits}>
        <h2 className={styles.heading}>{i18n.get('Atomic_Error_Limit')}</h2>
        <ToolLimits limits={photoLimits(toolIntroOf(type))} />
      </section>
    </div>
  )
}
