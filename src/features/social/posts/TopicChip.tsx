import type { Topic } from '#/foundation/api/records/posts'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './TopicChip.module.css'

interface TopicChipProps {
  topic: Pick<Topic, 'id' | 'name'>
  /** It only says what a post will belong to. */
  isPlain?: boolean
}

/** A topic that a post belongs to. Leads there. */
export function TopicChip({ topic, isPlain = false }: TopicChipProps) {
  const content = (
    <>
      <SvgIcon icon="base-topic-fill2" size={16} />
      <bdi>{topic.name}</bdi>
    </>
  )
  if (isPlain) return <span className={styles.chip}>{content}</span>
  return (
    <ScreenLink
      to={PopupId.TopicDetail}
      params={{ topicId: topic.id, topicTitle: topic.name }}
      className={styles.chip}
    >
      {content}
    </ScreenLink>
  )
}
