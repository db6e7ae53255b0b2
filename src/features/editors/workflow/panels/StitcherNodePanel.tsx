/*
 * Shows the inputs of a joining node as numbered slots, one for each entry of its sequence, and
 * under them the sound of the joined film. Links live in the graph and are handled by the slots,
 * while the sound is written to the node's merge info.
 */
import type { MergeInfo } from '#/domain/workflows/model/FlowNode'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import { i18n } from '#/foundation/i18n/i18n'
import { LinkSlot } from './LinkSlot'
import { NodeSection } from './NodeSection'
import { SoundtrackSetting } from './SoundtrackSetting'
import styles from './settings.module.css'
import { useLinks, useNode } from './useNode'

/** Films that are joined in their order, with one sound over all of them. */
export function StitcherNodePanel({ nodeId }: { nodeId: string }) {
  // The type argument only tells the compiler which data to expect; nothing checks it at run time,
  // so the caller must pass a node of this kind.
  const { node, change } = useNode<'2060'>(nodeId)
  const { seq, selectAudioId, audios } = node.data.mergeInfo
  const links = useLinks(nodeId, PortType.Video)
  // Spreads the merge info that is in the draft at that moment, so a new sound leaves the sequence
  // as it is.
  const set = (patch: Partial<MergeInfo>) =>
    change(({ mergeInfo }) => ({ mergeInfo: { ...mergeInfo, ...patch } }))
  return (
    <>
      <NodeSection title={i18n.get('Workflow_Stitcher_Text1')} about={i18n.get('Workflow_Stitcher_Text2')}>
        <div className={styles.slots}>
          {seq.map(({ id }, index) => (
            <div key={id} className={styles.slot}>
              <LinkSlot
                title={i18n.get('Workflow_Stitcher_Text3')}
                links={links}
                portId={id}
                className={styles.wide}
              />
              {i18n.get('Workflow_Video_Stitcher_Text')} {index + 1}
            </div>
          ))}
        </div>
      </NodeSection>
      <NodeSection title={i18n.get('Node_Video_Setting')}>
        <SoundtrackSetting
          soundtrack={{ useAi: false, selectId: selectAudioId, audios }}
          onChange={({ selectId, audios }) => set({ selectAudioId: selectId, audios })}
        />
      </NodeSection>
    </>
  )
}
