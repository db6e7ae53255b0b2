/*
 * Edits a video node: its frame pictures, the prompt or an action template in its place, the sound
 * and the duration. All but the picture links are kept in the node's video info and written as
 * patches. Choosing a template overwrites prompt and sound, so templatesOf first puts the
 * creator's own aside in a map outside the component, and removing the template brings them back
 * from there.
 */
import { createPrompt } from '#/domain/workflows/model/createFlowNode'
import type { VideoInfo } from '#/domain/workflows/model/FlowNode'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import { ActionTemplateTile } from '#/features/editors/parts/library/ActionTemplateTile'
import type { ActionTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { Select } from '#/ui-kit/controls/Select'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { LinkedPrompt } from './LinkedPrompt'
import { LinkSlot } from './LinkSlot'
import { NodeSection } from './NodeSection'
import { SoundtrackSetting } from './SoundtrackSetting'
import { setVideoPrompt } from './setPrompts'
import styles from './settings.module.css'
import { useLinks, useNode } from './useNode'

/**
 * Shown while the node has no duration; it is not written to the node until one chooses.
 */
const DEFAULT_S = '5'
const SECONDS = ['2', '3', '4', '5', '6', '7']

/** A film of one picture, or from one to another. */
export function VideoNodePanel({ nodeId }: { nodeId: string }) {
  const { node, change } = useNode<'2050'>(nodeId)
  const { videoInfo } = node.data
  // A selected audio wins over useAi: when both are set, the soundtrack below is passed on as not
  // made by AI.
  const { prompt, frames, action, actions, duration, useAi, selectAudioId, audios } = videoInfo
  const links = useLinks(nodeId, PortType.Image)
  // Undefined when nothing is selected or the selected id is not among the actions. The prompt is
  // read-only just while a template is found.
  const template = actions.find(({ id }) => id === action.selectId)
  const set = (patch: Partial<VideoInfo>) =>
    change(({ videoInfo }) => ({ videoInfo: { ...videoInfo, ...patch } }))
  const { choose, remove } = templatesOf(nodeId, videoInfo, set)

  return (
    <>
      <NodeSection title={i18n.get('Node_Video_Image')}>
        <div className={styles.slots}>
          {frames.map(({ id }, index) => {
            // Only the first slot is the opening frame. With a single frame the name is left to
            // the slot, and no caption stands under it.
            const name = i18n.get(index === 0 ? 'Node_Video_FirstFrame' : 'Node_Video_LastFrame')
            const link = links.find(id)
            return (
              <div key={id} className={styles.slot}>
                <LinkSlot title={name} links={links} portId={id} className={styles.wide} />
                {frames.length > 1 && (
                  <span className={styles.caption}>
                    {name}
                    {index > 0 && template && link && <NotWithTemplates />}
                  </span>
                )}
              </div>
            )
          })}
        </div>
      </NodeSection>
      <NodeSection title={i18n.get('Node_Video_Describe_Title')}>
        <ActionTemplateTile action={template} onChoose={choose} onRemove={remove} position="lt" />
        <LinkedPrompt
          nodeId={nodeId}
          text={prompt?.text ?? ''}
          inputs={prompt?.inputs ?? []}
          write={setVideoPrompt(nodeId)}
          placeholder={i18n.get('Node_Video_Describe_Prompt')}
          label={i18n.get('Node_Video_Describe_Title')}
          isFixed
          isReadOnly={template !== undefined}
        />
      </NodeSection>
      <NodeSection title={i18n.get('Node_Video_Setting')}>
        <SoundtrackSetting
          soundtrack={{ useAi: useAi && !selectAudioId, selectId: selectAudioId, audios }}
          hasAi
          onChange={({ selectId, ...sound }) => set({ ...sound, selectAudioId: selectId })}
        />
        <div className={styles.row}>
          <span className={styles.name}>{i18n.get('Workflow_Video_Duration')}</span>
          <Select
            aria-label={i18n.get('Workflow_Video_Duration')}
            options={SECONDS.map(seconds => ({ key: seconds, label: `${seconds}s` }))}
            value={duration || DEFAULT_S}
            onChange={seconds => set({ duration: seconds })}
          />
        </div>
      </NodeSection>
    </>
  )
}

/**
 * Stands at a later frame that has a picture while a template is selected. It is a button so that
 * the keyboard reaches the tooltip too.
 */
const NotWithTemplates = () => (
  <Tooltip content={i18n.get('Node_Video_Not_Available_Toast')}>
    <button type="button" className={styles.warning} aria-label={i18n.get('Node_Video_Not_Available_Toast')}>
      <SvgIcon icon="base-warning" size={16} />
    </button>
  </Tooltip>
)

type Sound = Pick<VideoInfo, 'useAi' | 'selectAudioId' | 'audios'>
type Before = Sound & Pick<VideoInfo, 'prompt'>

/** What a template has taken the place of, by its node: taking it away brings that back. */
const before = new Map<string, { own: Before; given: Sound }>()

/**
 * Not a hook: it is called at each render, so both functions work with the info of that render,
 * and only the map outlasts it.
 */
function templatesOf(nodeId: string, info: VideoInfo, set: (patch: Partial<VideoInfo>) => void) {
  const { prompt, action, useAi, selectAudioId, audios } = info
  const sound: Sound = { useAi, selectAudioId, audios }

  function choose(template: ActionTemplate) {
    // Has to be read before the entry is overwritten below.
    const own = before.get(nodeId)?.own
    // With three audios, a random 0.7 gives 2.1 and so index 2. An empty list gives index 0, where
    // nothing is found, and the sound then stays as it was, with AI turned on if no audio is
    // selected.
    const audio = template.audios[Math.floor(Math.random() * template.audios.length)]
    const given: Sound = audio
      ? { useAi: false, selectAudioId: audio.id, audios: [audio] }
      : { ...sound, useAi: !selectAudioId }
    // Going from one template to another keeps the first entry. Own words "a cat", then template
    // A, then B: removing B brings back "a cat", not the text of A. Without an entry, what the
    // node holds now is put aside.
    before.set(nodeId, { own: action.selectId && own ? own : { ...sound, prompt }, given })
    set({
      ...given,
      prompt: { ...(prompt ?? createPrompt()), text: template.prompt, inputs: [] },
      action: { selectId: template.id },
      actions: [template],
    })
  }

  function remove() {
    // The map lives in memory only, so after a reload there is no entry: the prompt is then
    // emptied and the sound stays.
    const known = before.get(nodeId)
    // Compares the sound of now with what the template gave. If it gave audio 1 and the node has
    // audio 2, audio 2 stays and only the prompt goes back.
    const hasOtherSound =
      known && (known.given.selectAudioId !== selectAudioId || known.given.useAi !== useAi)
    // Forgotten, so that the next template puts aside what the node holds by then.
    before.delete(nodeId)
    set({
      prompt: known?.own.prompt ?? { ...(prompt ?? createPrompt()), text: '', inputs: [] },
      action: { selectId: null },
      actions: [],
      // Whoever has chosen another sound since keeps it.
      ...(known && !hasOtherSound
        ? { useAi: known.own.useAi, selectAudioId: known.own.selectAudioId, audios: known.own.audios }
        : {}),
    })
  }

  return { choose, remove }
}
