/*
 * Leads from a photo to the start of a background run in two stages. PhotoEditor runs the cutout
 * tool and shows its progress or its failure; once there is a cutout, Editor takes over, or does
 * so at once if the caller brought one. Editor keeps both ways of choosing a background side by
 * side and sends only the one in view. When the run has been accepted, the result opens as a popup
 * of its own with the task's id and the cutout's address.
 */
import { useState } from 'react'
import { useStore } from 'zustand'
import { createBackgroundList } from '#/domain/apps/lists/sceneLists'
import { CreditCost } from '#/domain/plans/CreditCost'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { runBackgroundTool } from '#/domain/runs/tools/runToolOnPhoto'
import { GenerateStatusScreen } from '#/domain/runs/wait/GenerateStatusScreen'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { compressImage } from '#/foundation/media/compressImage'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { useDisableBackRule } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import { CompareFrame } from '../tools/CompareFrame'
import { ToolFailure } from '../tools/ToolFailure'
import { useFileUrl } from '../tools/useFileUrl'
import { readRefusal, useToolRun } from '../tools/useToolRun'
import styles from './BackgroundEditor.module.css'
import { NO_BACKGROUND, OwnBackground } from './OwnBackground'
import { BACKGROUND_WIDTH, ReadyBackgrounds } from './ReadyBackgrounds'
import { useRisingPanel } from './useRisingPanel'

/**
 * Given as both maxW and maxH, so upright and wide photos are held to the same limit before the
 * cutout.
 */
const MAX_PX = 2047

/** Not if somebody stays until the cutout is done. */
const close = () => void popStack(PopupId.AiBackground).catch(() => {})
const shrink = (file: File) => compressImage({ file, maxW: MAX_PX, maxH: MAX_PX })

export interface BackgroundEditorProps {
  /**
   * Read only when there is no cutOut; otherwise the cutting stage is skipped and the photo is not
   * touched.
   */
  file: File
  /** What was cut out of it already. */
  cutOut?: Result
}

/** Cuts somebody or something out of a photo, and puts them before another background. */
export const BackgroundEditor = ({ file, cutOut }: BackgroundEditorProps) =>
  cutOut ? <Editor cutOut={cutOut} /> : <PhotoEditor file={file} />

/**
 * Has three outcomes, checked in this order: still cutting, failed, cut out. Editor is mounted
 * only for the last, so its state begins with a finished cutout.
 */
function PhotoEditor({ file }: { file: File }) {
  const { task, failure } = useToolRun({
    tool: StudioTool.AiBackgroundSegment,
    file,
    popup: PopupId.AiBackground,
    prepare: shrink,
  })
  const photoUrl = useFileUrl(file)
  // Also true before there is a task at all, so the wait screen shows from the first render. The
  // failure is compared with undefined because a code of 0 would be falsy and yet a failure.
  const isCutting = failure === undefined && !task?.isSuccess

  // Once the cutting has ended, well or badly, leaving is free. While it runs, the decision waits
  // for the dialog: its cancel button refuses, its OK button allows. The close function above
  // catches a rejected popStack, so staying leaves no unhandled rejection.
  useDisableBackRule((allow, refuse) => {
    if (!isCutting) {
      allow()
      return
    }
    void showDeleteConfirm({
      title: i18n.get('Background_Cutout_Leave_Popup_Title'),
      cancelText: i18n.get('Background_Cutout_Leave_Popup_Cancel_Button'),
      okText: i18n.get('Background_Cutout_Leave_Popup_Leave_Button'),
      onCancel: refuse,
      onOk: allow,
    })
  })

  // The task may still be undefined here, and readProgress is handed it all the same.
  if (isCutting) {
    return (
      <>
        <GenerateStatusScreen {...readProgress(task)} onBack={close} />
        <CompareFrame photo={photoUrl} isSmall />
      </>
    )
  }
  // Reached without success only if a failure is set, since isCutting would be true otherwise. A
  // successful task wins even if a failure is set too. The check also tells the compiler that the
  // images below exist.
  if (!task?.isSuccess) {
    return (
      <div className={styles.failed}>
        <Header onBack={close} />
        {failure !== undefined && <ToolFailure code={failure} />}
      </div>
    )
  }
  // Only the first image of the run is used as the cutout.
  return <Editor cutOut={task.images[0]} />
}

/**
 * Names the panel in view, and with it the choice that create sends. What was chosen on the other
 * side is kept, but not sent.
 */
type Side = 'ready' | 'own'

function Editor({ cutOut }: { cutOut: Result }) {
  // The function itself is passed, not its result, so React calls it for the first render and
  // keeps that list. Calling it in the body would make a new list on each render and lose what was
  // loaded.
  const [list] = useState(createBackgroundList)
  const [side, setSide] = useState<Side>('ready')
  const [chosenId, setChosenId] = useState<Id>()
  const [own, setOwn] = useState(NO_BACKGROUND)
  const [isBusy, setIsBusy] = useState(false)
  const { pageRef, panelRef, isRaised, raise } = useRisingPanel()
  // Undefined until the open label has a list; the lookup below allows for that.
  const ready = useStore(list, ({ lists, activeId }) => lists[activeId]?.items)
  // Looked for among the items of the open label only. chosenId stays when the label changes, so
  // the picture is found again on return. On the own side it is undefined, and the stage shows no
  // preview.
  const chosen = side === 'ready' ? ready?.find(({ id }) => id === chosenId)?.image : undefined

  async function create() {
    const background = side === 'own' ? own.file : chosen
    const prompt = side === 'own' ? own.prompt.trim() : ''
    // On the own side a picture or a sentence is enough. A sentence of mere spaces is trimmed to
    // nothing and does not count.
    if (!background && !prompt) {
      Toast.error(i18n.get('Background_Edit_Empty_Toast'))
      return
    }
    // Covers the request that starts the run, not the run itself: that is waited for in the result
    // popup.
    setIsBusy(true)
    // Without a prompt the spread adds nothing, so its weight is not sent either. With one, the
    // weight goes from percent to a fraction: 50 becomes 0.5.
    const { task, refused } = await runBackgroundTool({
      frontground: {
        id: cutOut.id,
        url: cutOut.url,
        src: cutOut.image,
        path: cutOut.path ?? '',
      },
      background,
      ...(prompt && { refPrompt: prompt, refPromptWeight: own.weight / 100 }),
    })
    setIsBusy(false)
    if (task !== undefined) {
      openStack(PopupId.AiBackgroundResult, { traceId: task, cutOut: cutOut.url })
      return
    }
    const { msg, isPhotosFault } = readRefusal(refused, StudioTool.AiBackground)
    if (isPhotosFault && own.file) {
      openStack(PopupId.AtomicError, {
        type: StudioTool.AiBackground,
        file: own.file,
        msg,
        // The popup calls this later, so it builds on the state of that moment: the file is
        // replaced, while prompt and weight stay as they are then.
        onPick: file => setOwn(known => ({ ...known, file })),
      })
    } else Toast.error(msg)
  }

  // Both panels stay mounted and only the hidden attribute changes, so switching sides does not
  // throw away what either has loaded or drawn.
  return (
    <div ref={pageRef} className={styles.page} data-raised={isRaised}>
      <Header onBack={close} end={<TaskEntranceButton />} />
      <div className={styles.stage}>
        <div className={styles.cutOut}>
          <TransparencyBackdrop sameLayer />
          {/* A first idea of it; light and edges come with the result. */}
          {chosen && (
            <img
              key={chosen}
              src={cdnImageUrl(joinStaticBase(chosen), { resize: BACKGROUND_WIDTH })}
              alt=""
              className={styles.place}
            />
          )}
          <img src={cutOut.url} alt={i18n.get('Common_Picture_Label')} />
        </div>
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: everything in it can be reached without; a touch anywhere only makes more room. */}
      <section ref={panelRef} className={styles.panel} onClick={raise}>
        <i className={styles.grabber} />
        <SegmentSwitch<Side>
          items={[
            { key: 'ready', label: i18n.get('Background_Edit_Recommend_Image') },
            { key: 'own', label: i18n.get('Background_Edit_Upload_Image') },
          ]}
          activeKey={side}
          onChange={setSide}
          className={styles.sides}
        />
        <div className={styles.side} hidden={side !== 'ready'}>
          <ReadyBackgrounds list={list} chosenId={chosenId} onChoose={setChosenId} />
        </div>
        <div className={styles.side} hidden={side !== 'own'}>
          <OwnBackground value={own} onChange={setOwn} />
        </div>
      </section>
      <div className={styles.foot}>
        <Button size="large" block loading={isBusy} onClick={() => void create()}>
          {i18n.get('Business_Create_Action')}
          <CreditCost credits={1} />
        </Button>
      </div>
    </div>
  )
}
