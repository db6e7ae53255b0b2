import { type SyntheticEvent, useState } from 'react'
import { generateMode } from '#/analytics/context/trackingOrigins'
import { tracker } from '#/analytics/tracker'
import type { PhotoTool } from '#/domain/runs/model/studioTools'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { saveResult } from '#/domain/runs/results/saveResult'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { CompareFrame } from './CompareFrame'
import styles from './OneStepTool.module.css'
import { pickToolPhoto } from './pickToolPhoto'
import { ToolFailure } from './ToolFailure'
import { useFileUrl } from './useFileUrl'
import { useToolRun } from './useToolRun'

export interface OneStepToolProps {
  file: File
  type: PhotoTool
}

const close = () => void popStack(PopupId.OnceStepImageEditor)

/** One photo, one press: the photo stays in sight from the first moment until the result lies over it. */
export function OneStepTool({ file: firstFile, type }: OneStepToolProps) {
  const { file, isAgain, task, failure, run, refusePhoto } = useToolRun({
    tool: type,
    file: firstFile,
    popup: PopupId.OnceStepImageEditor,
  })
  const photoUrl = useFileUrl(file)
  const resultUrl = task?.images[0]?.stillUrl || undefined
  const [shownUrl, setShownUrl] = useState<string>()
  const isWorking = failure === undefined && (resultUrl === undefined || shownUrl !== resultUrl)

  /** One that is only late comes by itself; one that was missed without a connection comes with it. */
  function handleBrokenResult(event: SyntheticEvent<HTMLImageElement>) {
    if (navigator.onLine) refusePhoto({ file, msg: i18n.get('Atomic_Error_Reason_Desc') })
    else retryOnline(event)
  }

  function leave() {
    tracker.action.generate_minimize_click({
      app_id: type,
      origin: 'studio',
      generate_location: isAgain ? 'recreate' : generateMode(),
      object_type: 'image',
      ability_name: type,
    })
    close()
  }

  const createAgain = () => pickToolPhoto(type, photo => void run(photo, true))

  function reportCompare() {
    tracker.action.image_input_view({ app_id: type, image_id: task?.images[0]?.id ?? '', origin: 'atomic' })
  }

  return (
    <div className={styles.page} data-tone="night">
      {!isWorking && failure === undefined && <h1 hidden>{i18n.get('Business_Result_Title')}</h1>}
      {isWorking ? (
        <GenerateStatusScreen {...readProgress(task)} onBack={leave} onViewLater={leave} />
      ) : (
        <Header onBack={close} />
      )}
      {failure === undefined ? (
        <CompareFrame
          photo={photoUrl}
          result={resultUrl}
          isSmall={isWorking}
          onResultLoad={() => setShownUrl(resultUrl)}
          onResultError={handleBrokenResult}
          onCompare={reportCompare}
        />
      ) : (
        <div className={styles.failed}>
          <ToolFailure code={failure} onRetry={() => void run(file, true)} />
        </div>
      )}
      {!isWorking && failure === undefined && task?.images[0] && (
        <div className={styles.bar}>
          <Button type="dark_secondary" size="large" icon="base-reGenerate" onClick={createAgain}>
            {i18n.get('ResultPage_Recreate_Button')}
          </Button>
          <Button
            type="dark_primary"
            size="large"
            icon="base-download"
            className={styles.save}
            onClick={() => void saveResult(task.images[0])}
          >
            {i18n.get('Business_Download_Action')}
          </Button>
        </div>
      )}
    </div>
  )
}
