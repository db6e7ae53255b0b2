/*
 * Runs a one-photo tool and shows the wait, the failure or the result on one page. useToolRun
 * supplies the file, task and failure; from these and the last loaded picture the page derives
 * isWorking, which steers nearly everything on it. The same CompareFrame stays mounted from
 * waiting to result, so the photo doesn't jump. Saving, sharing and the next step appear only once
 * the result is visible.
 */
import { type SyntheticEvent, useState } from 'react'
import { generateMode } from '#/analytics/context/trackingOrigins'
import { tracker } from '#/analytics/tracker'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { shareResult } from '#/domain/runs/actions/shareResult'
import type { Result } from '#/domain/runs/model/readResult'
import { type PhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { ResultGlow } from '#/domain/runs/ResultGlow'
import { pickToolPhoto } from '#/domain/runs/tools/pickToolPhoto'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { i18n } from '#/foundation/i18n/i18n'
import { MarkerClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { type PictureAction, PictureActions } from '../result/PictureActions'
import { CompareFrame } from './CompareFrame'
import styles from './OneStepTool.module.css'
import { ToolFailure } from './ToolFailure'
import { useFileUrl } from './useFileUrl'
import { useToolRun } from './useToolRun'

export interface OneStepToolProps {
  file: File
  type: PhotoTool
}

const close = () => void popStack(PopupId.OnceStepImageEditor)

/** What most people want a picture of this kind for. */
function nextStep(type: PhotoTool, file: File, image: Result): PictureAction {
  // A cut-out goes on to the background tool together with its source file; results of the other
  // tools go on to video.
  if (type === StudioTool.CutOutPro) {
    return {
      icon: 'studio-aiBg',
      text: i18n.get('Background_Introduce_Title'),
      onClick: () => openStack(PopupId.AiBackground, { file, cutOut: image }),
    }
  }
  return {
    icon: 'studio-aiVideo',
    text: i18n.get('Studio_GenerateVideo_Title'),
    onClick({ currentTarget }) {
      // Looked up from the pressed button, so the picture found belongs to this page even if
      // others are open beneath.
      const page = currentTarget.closest(`.${styles.page}`)
      // If the picture is not found this is undefined, and the popup opens without a start
      // position.
      const startPos = page?.querySelector(`.${MarkerClass.resultMedia}`)?.getBoundingClientRect()
      openStack(PopupId.AiVideoCustomPopup, {
        imageId: image.id,
        imageUrl: image.url,
        animParams: { startPos, hiddenControl: page && [...page.children] },
      })
    },
  }
}

/** One photo, one press: the photo stays in sight from the first moment until the result lies over it. */
export function OneStepTool({ file: firstFile, type }: OneStepToolProps) {
  const { file, isAgain, task, failure, run, refusePhoto } = useToolRun({
    tool: type,
    file: firstFile,
    popup: PopupId.OnceStepImageEditor,
  })
  const photoUrl = useFileUrl(file)
  const result = task?.images[0]
  // An empty address becomes undefined, because both isWorking and CompareFrame test for
  // undefined.
  const resultUrl = result?.stillUrl || undefined
  const [shownUrl, setShownUrl] = useState<string>()
  // Having an address is not enough. When "a" arrives, shownUrl is still undefined and the wait
  // goes on; onResultLoad sets it to "a" and the wait ends. A second run that yields "b" differs
  // from "a", so the page waits again without any reset. Failure is compared with undefined, so a
  // code of 0 counts as a failure too.
  const isWorking = failure === undefined && (resultUrl === undefined || shownUrl !== resultUrl)

  /** One that is only late comes by itself; one that was missed without a connection comes with it. */
  function handleBrokenResult(event: SyntheticEvent<HTMLImageElement>) {
    // Online, a picture that fails to load is treated as a refused photo, with a reason for the
    // user. Offline, the result itself may be fine, so only the loading is tried again.
    if (navigator.onLine) refusePhoto({ file, msg: i18n.get('Atomic_Error_Reason_Desc') })
    else retryOnline(event)
  }

  // The way out while the tool is working, for both back and "view later". Once there is a result
  // or a failure the header closes the page directly, and nothing is tracked as minimized.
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

  function reportCompare() {
    // The photo can be compared only with a result, but the type allows for none, hence the empty
    // id.
    tracker.action.image_input_view({ app_id: type, image_id: task?.images[0]?.id ?? '', origin: 'atomic' })
  }

  return (
    <div className={styles.page} data-tone="night">
      {!isWorking && failure === undefined && <h1 hidden>{i18n.get('Business_Result_Title')}</h1>}
      {!isWorking && result && <ResultGlow images={[result]} index={0} urlOf={({ stillUrl }) => stillUrl} />}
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
      {!isWorking && failure === undefined && result && (
        <div className={styles.bar}>
          <Button
            type="dark_primary"
            size="large"
            block
            icon="base-download"
            onClick={() => void saveResult(result)}
          >
            {i18n.get('Business_Download_Action')}
          </Button>
          <PictureActions
            actions={[
              {
                icon: 'base-reGenerate',
                text: i18n.get('ResultPage_Recreate_Button'),
                // The new photo runs in this same page; `file` from useToolRun then feeds the
                // preview and the next step, not the prop the page was opened with.
                onClick: () => pickToolPhoto(type, photo => void run(photo, true)),
              },
              nextStep(type, file, result),
              {
                icon: 'base-share',
                text: i18n.get('Business_Share_Action'),
                onClick: () => shareResult(result),
              },
            ]}
          />
        </div>
      )}
    </div>
  )
}
