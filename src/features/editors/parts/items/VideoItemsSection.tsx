/*
 * Shows the editor of whichever moving-picture item the app has, or buttons to add one if it has
 * none. A generated film takes the place of everything else; motion imitation and face swap are
 * drawn together should both be present. The outer component follows the id of the current item to
 * tell a fresh one from one that was there at mounting, and scrolls to it; the inner one chooses
 * what to draw. Adding and removing go through onChange, and the new list decides the next view.
 */
import { type ComponentProps, useEffect, useRef, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { addItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import { getCompatibleTypes } from '#/domain/forms/model/itemLimits'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { BUILD_TOOLTIP_VIDEO_GENERATE } from '#/foundation/storage/localKeys'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ItemFiles } from '../ItemProps'
import { OncePerUserTip } from '../OncePerUserTip'
import { MotionImitationEditor } from './MotionImitationEditor'
import { VideoGenEditor } from './VideoGenEditor'
import { VideoItemEditor } from './VideoItemEditor'
import styles from './VideoItemsSection.module.css'
import { addVideo } from './videoGen'

interface VideoItemsSectionProps extends Omit<ComponentProps<typeof VideoGenEditor>, 'item' | 'isNew'> {
  files: ItemFiles
}

/** Three ways to make an app move, of which one can be had. What has just been added is brought into sight. */
export function VideoItemsSection(props: VideoItemsSectionProps) {
  const { items } = props
  // Searches in the same order of precedence as VideoItems. The empty object lets the
  // destructuring yield an undefined id when there is none.
  const { id } =
    findItem(items, 'videoGen') ?? findItem(items, 'animate') ?? findItem(items, 'faceSwap') ?? {}
  const sectionRef = useRef<HTMLDivElement>(null)
  // Frozen at mounting. An item found then is never new; one with another id is, and stays so
  // through later renders.
  const [firstId] = useState(id)
  // Holds the id of the last effect run, in a ref because noting it must not cause another render.
  const shownId = useRef(id)

  useEffect(() => {
    // At mounting both ids are equal, so opening the page doesn't scroll. Removing an item gives
    // undefined, which doesn't scroll either.
    const isNew = id !== undefined && id !== shownId.current
    // Noted on removal too, so that an item that comes back under the same id is again brought
    // into sight.
    shownId.current = id
    if (isNew) sectionRef.current?.scrollIntoView({ block: 'nearest', behavior: smoothScroll() })
  }, [id])

  return (
    <div ref={sectionRef} className={styles.section}>
      <VideoItems {...props} isNew={id !== firstId} />
    </div>
  )
}

function VideoItems({
  items,
  onChange,
  files,
  renderPrompt,
  isNew,
}: VideoItemsSectionProps & { isNew: boolean }) {
  // Read before the early returns below, because hooks must run in the same order at each render.
  const maySwapFaces = useUserStore(state => state.getIsFaceSwapCreatable())
  const fits = getCompatibleTypes(items)
  const video = findItem(items, 'videoGen')
  const motion = findItem(items, 'animate')
  const swap = findItem(items, 'faceSwap')
  const props = { items, onChange, files }
  if (video) return <VideoGenEditor {...props} item={video} renderPrompt={renderPrompt} isNew={isNew} />
  if (motion || swap) {
    return (
      <div className={styles.entries}>
        {motion && <MotionImitationEditor {...props} item={motion} />}
        {swap && <VideoItemEditor {...props} item={swap} />}
      </div>
    )
  }
  // Both start locked, so their editors treat the film as the creator's to bring.
  const add = (type: 'animate' | 'faceSwap') =>
    onChange(present => addItem(present, { type, isLock: true, version: 1 }))
  return (
    <div className={styles.entries}>
      {fits.videoGen && (
        <OncePerUserTip
          cacheKey={BUILD_TOOLTIP_VIDEO_GENERATE}
          title={i18n.get('Generate_Video_Filter_Build')}
          text={i18n.get('Generate_Video_Filter_Build_Bubble')}
          // Above it one chooses the style.
          placement="bottom"
        >
          <Entry text="Generate_Video_Filter_Build" onClick={() => onChange(addVideo)} />
        </OncePerUserTip>
      )}
      {fits.animate && <Entry isNew text="Form_MotionImitation_Entrance" onClick={() => add('animate')} />}
      {fits.faceSwap && maySwapFaces && (
        <Entry text="Faceswap_Filter_Build_Faceswap_Video" onClick={() => add('faceSwap')} />
      )}
    </div>
  )
}

interface EntryProps {
  /**
   * A text key, not the words themselves; Entry looks it up when it renders.
   */
  text: TextKey
  isNew?: boolean
  onClick: () => void
}

const Entry = ({ text, isNew, onClick }: EntryProps) => (
  <button type="button" className={styles.entry} onClick={onClick}>
    <SvgIcon icon="base-plus" size={18} />
    <span className={styles.words}>{i18n.get(text)}</span>
    {isNew && <Tag>{i18n.get('Common_New_Tag')}</Tag>}
  </button>
)
