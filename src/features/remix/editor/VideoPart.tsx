/*
 * Renders the video part of a remix: a switch with the prompt beside it, or a plain card where the
 * video is all there is. The items come from the shared form draft, and switching writes back
 * through `draft.change`, which makes the part render anew. Switching on adds a video item, and an
 * audio item if there is none; switching off takes both out. The words themselves are edited in a
 * popup that gets the same draft.
 */
import { useId, useRef } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { type FormDraft, useFormDraft } from '#/domain/build/form/formDraft'
import { addItem, removeItem } from '#/domain/forms/model/changeItems'
import { type FormItemOf, findItem } from '#/domain/forms/model/FormItem'
import { PromptText } from '#/domain/forms/prompt/PromptText'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Switch } from '#/ui-kit/controls/Switch'
import { appFacts } from '../remixFacts'
import { isChangingPicture } from './isChangingPicture'
import { PromptCard } from './PromptCard'
import styles from './VideoPart.module.css'

interface VideoPartProps {
  /** Nothing else can be changed in this app: its video stays. */
  isOnly: boolean
}

/** Lets the app make videos, and says what happens in them. */
export function VideoPart({ isOnly }: VideoPartProps) {
  const labelId = useId()
  const draft = useFormDraft()
  const items = useFormDraft(state => state.content)
  const isBusy = useFormDraft(isChangingPicture)
  /** Whoever switches it off by mistake finds their words again. */
  const lastVideo = useRef<FormItemOf<'videoGen'>>(undefined)
  const video = findItem(items, 'videoGen')
  const audio = findItem(items, 'audio')

  function toggle(isOn: boolean) {
    if (isOn) {
      // The ref is empty until the first switch-off since mounting, so a first switch-on starts
      // with no words and no inputs. After a switch-off, the old prompt and inputs go into the new
      // item.
      const { prompt, inputs } = lastVideo.current ?? { prompt: '', inputs: [] }
      const common = { isLock: true, version: 1 }
      // Video and audio go in with one change, so the draft is not left with the video alone in
      // between.
      draft.change(present => {
        const withVideo = addItem(present, { type: 'videoGen', ...common, prompt, inputs })
        // An audio item that is already there is kept as it is, with its own settings.
        return audio ? withVideo : addItem(withVideo, { type: 'audio', ...common, useAi: true })
      }, 'step')
      // Whoever has not seen its guide is led there by it.
      if (!prompt && useUserBehaviorStore.getState().isVideoNodeGuideFinish) editVideo(draft, 'guide')
    } else {
      // The whole item is kept, but only its prompt and inputs are read again: `isLock` and
      // `version` are set afresh on the way back. Nothing outlives an unmount.
      lastVideo.current = video
      draft.change(
        present => [video, audio].reduce((list, item) => (item ? removeItem(list, item.id) : list), present),
        'step',
      )
    }
    tracker.action.video_generator_click({ ...appFacts(draft), toggle_state: isOn })
  }

  function edit() {
    tracker.action.video_describe_edit_click(appFacts(draft))
    editVideo(draft, 'edit')
  }

  // Without a video item this falls through to the row below, even when `isOnly` is set, so that
  // there is still a switch to add one.
  if (isOnly && video) {
    return (
      <div data-guide="video" className={styles.only}>
        <h2 className={styles.title}>{i18n.get('Generate_Video_Filter_Build')}</h2>
        <PromptCard
          text={video.prompt || i18n.get('Remix_Video_Text1')}
          inputs={video.inputs}
          label={i18n.get('Remix_Video_Title')}
          isWide
          onEdit={edit}
        />
      </div>
    )
  }
  return (
    <div data-guide="video" className={styles.row}>
      <Switch checked={Boolean(video)} disabled={isBusy} aria-labelledby={labelId} onChange={toggle} />
      <span className={styles.words}>
        <span id={labelId} className={styles.title}>
          {i18n.get('Generate_Video_Filter_Build')}
        </span>
        {video && (
          <span className={styles.prompt}>
            <PromptText text={video.prompt || i18n.get('Remix_Video_Text1')} inputs={video.inputs} isPlain />
          </span>
        )}
      </span>
      <Button
        size="small"
        aria-label={i18n.get('Remix_Video_Title')}
        disabled={isBusy || !video}
        onClick={edit}
      >
        {i18n.get('Profile_AppCard_Edit_HoverAct')}
      </Button>
    </div>
  )
}

/**
 * Standing below the component does no harm: the constant is read only when a handler runs, after
 * the whole module was evaluated.
 */
const editVideo = (draft: FormDraft, openWay: 'guide' | 'edit') =>
  openStack(PopupId.EditVideoGenPopup, { draft, openWay })
