/*
 * Shows what a photo tool does, with a pair of pictures, a title, a text, its limits and a button
 * that leads to choosing a photo. The tool arrives as a plain string and is narrowed before the
 * inner view looks up its texts, so that lookup always has an entry. While the view stands, the
 * code of the working screen is fetched ahead. Once a photo is handed back, the tool opens with it
 * and this popup gives way.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { CreditCost } from '#/domain/plans/CreditCost'
import { isPhotoTool, type PhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import { openTool, pickToolPhoto } from '#/domain/runs/tools/pickToolPhoto'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { closeOnceCovered, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'
import { BeforeAndAfter } from './BeforeAndAfter'
import { reportToolIntention } from './reportToolIntention'
import styles from './ToolIntro.module.css'
import { photoLimits, ToolLimits } from './ToolLimits'
import { toolIntroOf } from './toolIntros'

/** The code of the screen that does the work: it comes while somebody looks for a photo. */
const fetchTool = (tool: PhotoTool): Promise<unknown> =>
  tool === StudioTool.AiBackground ? import('../background/BackgroundEditor') : import('./OneStepTool')

const close = () => void popStack(PopupId.AtomicIntroduce)

/** What a tool does, before somebody uses it for the first time. */
export function ToolIntro({ type }: { type: string }) {
  // The check stands outside `Intro`, so its hooks and the lookup run for known photo tools only.
  return isPhotoTool(type) ? <Intro tool={type} /> : <NotFoundPage />
}

function Intro({ tool }: { tool: PhotoTool }) {
  const intro = toolIntroOf(tool)
  // The loaded module is not used here: the import only warms the module cache for the screen that
  // follows.
  useEffect(() => {
    // Whoever opens the screen tries again.
    fetchTool(tool).catch(() => {})
  }, [tool])

  // The intention is reported before the picker opens, so it counts even if no photo is chosen.
  function choosePhoto() {
    reportToolIntention(tool)
    tracker.action.try_now_button_click({ ability_name: tool })
    pickToolPhoto(tool, file => {
      openTool(tool, file)
      closeOnceCovered(PopupId.AtomicIntroduce)
    })
  }

  return (
    <div className={styles.page} data-tone="night">
      <BeforeAndAfter intro={intro} />
      <Header onBack={close} className={styles.header} />
      <section className={styles.words}>
        <h1 className={styles.title}>{i18n.get(intro.title)}</h1>
        <p className={styles.text}>{i18n.get(intro.desc)}</p>
        <Button type="dark_primary" size="xlarge" block onClick={choosePhoto}>
          {i18n.get('Atomic_Try_Button')}!
          <CreditCost credits={1} />
        </Button>
        <ToolLimits limits={photoLimits(intro)} />
      </section>
    </div>
  )
}
