import { type MouseEvent, useEffect } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { tagContext } from '#/analytics/context/loggingContext'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { TaskRecord } from '#/domain/runs/model/TaskRecord'
import { readTaskTime } from '#/domain/runs/model/taskDisplay'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { saveResult } from '#/domain/runs/saveResult'
import { openResultPoster, shareResult } from '#/domain/runs/shareResult'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { toTaskImage } from '#/domain/runs/tasks/useTaskList'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import { ResultDownloadPlugin } from '#/domain/share/downloadPlugins'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl, watermarkedUrl } from '#/foundation/media/cdnImageUrl'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { clearStack, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ShareTargets } from '../share/ShareTargets'
import styles from './BackgroundResult.module.css'

const UNKNOWN_TIME = { startDate: '0', actualDisplayTime: 0, originalEstimatedTime: 0 }
const WATERMARK_DISTANCE = '20'
const GLOW_PX = 24
const VIEWER_RADIUS_PX = 18

const close = () => void popStack(PopupId.AiBackgroundResult)

/** Waits for somebody's new background, and shows it. The editor stays below with all that was chosen. */
export function BackgroundResult({ traceId }: { traceId: TraceId }) {
  const task = useTaskStore(({ tasks }) => tasks.find(each => each.traceId === traceId))
  const hasFailed = task?.state === TaskState.FAILURE
  useServerWord(task, task?.isDone === true)
  useScreenshotAnswer(() => trackScreenPrint(traceId))

  useEffect(() => {
    if (!hasFailed) return
    Toast.error(errorText(task?.respCode))
    close()
  }, [hasFailed, task])

  if (task?.isSuccess) return <Finished task={task} />

  function leave() {
    const { generateLocation = '', isRegenerate } = trackRecorder.source
    tracker.action.generate_minimize_click({
      app_id: task?.images[0]?.appId ?? '',
      origin: generateLocation,
      generate_location: isRegenerate,
      object_type: 'image',
      ability_name: IMAGE_ABILITY,
    })
    close()
  }
  return (
    <GenerateStatusScreen
      time={task ? readTaskTime(task) : UNKNOWN_TIME}
      generateDisabled={!task || task.state === TaskState.WAIT}
      onBack={leave}
      onViewLater={leave}
    />
  )
}

function Finished({ task }: { task: TaskRecord }) {
  const image = toTaskImage(task.images[0], task)
  const source = task.getImageUrl()
  const watermark = useWatermarkParams({ dy: WATERMARK_DISTANCE })
  const shown = cdnImageUrl(source, { watermarkProps: watermark })
  const { width, height } = parseSizeTag(image.creationInfo)

  function save() {
    trackRecorder.saveOneTime('download_share_action_location', 'result')
    void saveResult(image)
  }

  function enlarge({ currentTarget }: MouseEvent<HTMLButtonElement>) {
    const { x, y, width: shownWidth, height: shownHeight } = currentTarget.getBoundingClientRect()
    openStack(PopupId.ImageViewer, {
      src: shown,
      hiResSrc: watermark ? watermarkedUrl(source, watermark) : source,
      hiddenControl: currentTarget,
      pos: { x, y, width: shownWidth, height: shownHeight, radius: VIEWER_RADIUS_PX },
      plugin: <ResultDownloadPlugin onDownload={() => void saveResult(image)} />,
    })
  }

  function reportShare(channel: string) {
    tracker.action.share_popup_click({
      share_type: 'image',
      shareOrigin: 'backgroundResult',
      creator: 'myself',
      button_detail: channel,
      app_id: image.appId,
      short_id: image.shortId ?? '',
      image_id: image.id,
      user_scene: 'dress_up',
      ability_name: 'change_background',
      is_download: false,
      tag_id: tagContext().labelId,
    })
  }

  return (
    <div className={styles.page} data-tone="night">
      <img src={cdnImageUrl(source, { resize: GLOW_PX })} alt="" className={styles.glow} />
      <Header
        onBack={close}
        end={
          <>
            <TaskEntranceButton />
            <HeaderButton icon="base-home" aria-label={i18n.get('Vavuze_Home_Tab')} onClick={clearStack} />
          </>
        }
      />
      <div className={styles.stage}>
        <button
          type="button"
          aria-label={i18n.get('Common_Picture_Label')}
          className={styles.picture}
          style={{ aspectRatio: width / height || 1 }}
          onClick={enlarge}
        >
          <img src={shown} alt="" />
        </button>
      </div>
      <div className={styles.foot}>
        <Button type="dark_primary" size="large" block icon="base-download" onClick={save}>
          {i18n.get('Business_Download_Action')}
        </Button>
        <div className={styles.actions}>
          <Action icon="base-reGenerate" text={i18n.get('ResultPage_Recreate_Button')} onClick={close} />
          <Action
            icon="base-link"
            text={i18n.get('Business_Share_Copy')}
            onClick={() => shareResult(image)}
          />
          <Action
            icon="base-image"
            text={i18n.get('Business_Share_Gen_Poster')}
            onClick={() => void openResultPoster(image, 'gen_popup')}
          />
        </div>
        <ShareTargets imageSrc={shown.split('?')[0]} onShare={reportShare} />
      </div>
    </div>
  )
}

function Action({ icon, text, onClick }: { icon: IconName; text: string; onClick: () => void }) {
  return (
    <button type="button" className={styles.action} onClick={onClick}>
      <SvgIcon icon={icon} size={26} />
      {text}
    </button>
  )
}
