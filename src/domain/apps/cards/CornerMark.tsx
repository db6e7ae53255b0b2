import type { CSSProperties } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import styles from './CornerMark.module.css'

/** By the server's word for it. */
const MARKS: Record<string, { text: TextKey; look?: string }> = {
  Hot: { text: 'LabelPopup_SortBy_Hot', look: styles.hot },
  Recent: { text: 'FormV2_Style_Recent', look: styles.recent },
  New: { text: 'Common_New_Tag', look: styles.new },
  'For you': { text: 'Common_Commend_Popup_Label1', look: styles.forYou },
}

/** A small badge in the corner of a card; other sources have none. */
export function CornerMark({ source = '', style }: { source?: string; style?: CSSProperties }) {
  if (!Object.hasOwn(MARKS, source)) return null
  const { text, look } = MARKS[source]
  return (
    <span className={classNames(styles.mark, look)} style={style}>
      {i18n.get(text)}
    </span>
  )
}
