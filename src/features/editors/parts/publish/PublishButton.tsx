import { flushSync } from 'react-dom'
import { useStore } from 'zustand'
import { loggingEvent } from '#/analytics/loggingEvent'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { OBSTACLE_TEXTS, publishObstacle } from '#/domain/build/publishObstacle'
import { tellUnsaved } from '#/domain/build/tellUnsaved'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import styles from './PublishButton.module.css'
import { pointAtTry } from './pointAtTry'

interface PublishButtonProps {
  draft: FormDraft | WorkflowDraft
  /** Brings back the preview, where something else stands in its place. */
  showPreview?: () => void
}

/** Leads to publishing, or says the one thing that is missing before. */
export function PublishButton({ draft, showPreview }: PublishButtonProps) {
  const obstacle = useStore(draft, publishObstacle)
  // What is missing is on its way.
  const isComing = useStore(draft, state => state.test?.isRunning === true) && obstacle === 'noWorks'
  // Whoever has tried it before hears that it has changed since.
  const hasTried = useStore(draft, ({ works }) => works.items.length > 0)
  const missing = obstacle === 'noWorks' && hasTried ? 'untested' : obstacle
  const text = missing && i18n.get(isComing ? 'Build_BuildPage_Testing_Toast' : OBSTACLE_TEXTS[missing])

  function press() {
    const { app, saving, needTest } = draft.getState()
    const { type } = draft.kind
    if (saving === 'offline') return tellUnsaved(saving)
    // The report counts those who could believe that their app is ready.
    const isUnready = obstacle === 'empty' || (type === 'form' && needTest)
    if (!isUnready) {
      const { shortId, id, forkFromId } = app
      void loggingEvent('app_publish_click', { appid: shortId, app_id: id, forkFromId, type })
    }
    if (!text) return openStack(PopupId.PublishApp, { draft })
    if (obstacle === 'noWorks' && !isComing) {
      flushSync(() => showPreview?.())
      pointAtTry()
    }
    Toast.info(text)
  }

  return (
    <span className={obstacle ? undefined : styles.ready}>
      <Tooltip content={text} position="bottom">
        <Button
          type="secondary"
          size="small"
          disabled={obstacle === 'empty'}
          interactiveDisabled
          onClick={press}
        >
          {i18n.get('Business_Publish_Action')}
        </Button>
      </Tooltip>
    </span>
  )
}
