import { useStore } from 'zustand'
import type { Draft, SaveStage } from '#/domain/build/Draft'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SaveMark.module.css'

const ICON_PX = 18

const SAVED: Look = { text: 'Build_BuildPage_AutoSaved', icon: 'base-saved' }
const UNSAVED: Look = { text: 'Build_BuildPage_UnSaved', icon: 'base-warning', isWarning: true }
const LOOKS: Record<SaveStage, Look> = {
  rest: SAVED,
  saved: SAVED,
  saving: { text: 'Build_BuildPage_Saving' },
  failed: UNSAVED,
  outdated: UNSAVED,
  deleted: UNSAVED,
  offline: { text: 'Build_BuildPage_Offline', icon: 'base-offline', isWarning: true },
}

interface Look {
  text: TextKey
  /** Without one a ring turns. */
  icon?: IconName
  isWarning?: boolean
}

interface SaveMarkProps<Content> {
  draft: Draft<Content>
  /** The mark alone, with its words for screen readers and the pointer. */
  isShort?: boolean
}

/** Whether the server has everything that is seen here. */
export function SaveMark<Content>({ draft, isShort = false }: SaveMarkProps<Content>) {
  const saving = useStore(draft, state => state.saving)
  // What was typed a moment ago isn't saved yet, though its request waits for more.
  const isWaiting = useStore(draft, ({ edits, savedEdits }) => edits !== savedEdits)
  const { text, icon, isWarning } = LOOKS[isWaiting && !LOOKS[saving].isWarning ? 'saving' : saving]
  const words = i18n.get(text)
  return (
    <span role="status" className={classNames(styles.mark, isWarning && styles.warning)} title={words}>
      {icon ? <SvgIcon icon={icon} size={ICON_PX} /> : <Spinner size={ICON_PX} />}
      <span className={isShort ? styles.unseen : styles.words}>{words}</span>
    </span>
  )
}
