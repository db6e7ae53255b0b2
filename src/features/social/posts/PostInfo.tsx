/*
 * Shows the text and facts of a post and lets the reader switch between the translation and the
 * author's words. The translation comes with the post; the original is fetched at the first switch
 * and then kept in state. A small three-state value drives both the text and the label of the
 * button, and a failed fetch leads back to the translation.
 */
import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { PostView } from '#/domain/posts/model/postResources'
import { postApi } from '#/foundation/api/postApi'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { DateTime } from '#/foundation/util/DateTime'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import styles from './PostInfo.module.css'
import { TopicChip } from './TopicChip'

/** The words of a post, its topics, when it was written and how often its app was run from here. */
export function PostInfo({ post, hasDate = true }: { post: PostView; hasDate?: boolean }) {
  const translation = useOriginalText(post)
  // A missing count is shown as 0, and just the count 1 takes the singular label.
  const uses = post.useTotal ?? 0
  return (
    <section className={styles.info}>
      {post.content && (
        <p dir="auto" className={styles.words}>
          {translation.text}
        </p>
      )}
      {post.subjects?.length > 0 && (
        <div className={styles.topics}>
          {post.subjects.map(topic => (
            <TopicChip key={topic.id} topic={topic} />
          ))}
        </div>
      )}
      <p className={styles.facts}>
        {hasDate && <span>{new DateTime(post.publishDate).show()}</span>}
        <span>
          {formatCompactNumber(uses)}{' '}
          {i18n.get(uses === 1 ? 'PostDetails_Use_Descibe' : 'PostDetails_Uses_Descibe')}
        </span>
        {translation.label && (
          <button type="button" className={styles.switch} onClick={translation.toggle}>
            {translation.label}
          </button>
        )}
      </p>
    </section>
  )
}

/**
 * During loading the translation stays on screen; the state changes the label and blocks further
 * taps.
 */
type Shown = 'translation' | 'loading' | 'original'

/** A post comes in the reader's language; its author's own words are one tap away. */
function useOriginalText({ id, shortId, content, contentOriginLanguage }: PostView) {
  const [shown, setShown] = useState<Shown>('translation')
  // Undefined means not fetched yet. An original that is an empty string counts as fetched and
  // isn't asked for again.
  const [original, setOriginal] = useState<string>()
  const [reported, setReported] = useState<string[]>([])
  // The two sides write locales differently: pt-BR here becomes pt_BR before the comparison.
  // Without a known origin language no switch is offered.
  const isTranslated = contentOriginLanguage && contentOriginLanguage !== currentLocale().replace('-', '_')

  /** Once for each post. */
  function report(event: 'see_original' | 'see_translation') {
    // Switching back and forth must not repeat an event, so each of the two names is remembered
    // after its first report.
    if (reported.includes(event)) return
    setReported([...reported, event])
    tracker.action[event]({ post_id: id, content_type: 'post' })
  }

  // Going back to the translation needs no request. Going to the original fetches it when it isn't
  // there, and the event is reported after the text has arrived, so a failed attempt doesn't count
  // as seen.
  async function toggle() {
    if (shown === 'loading') return
    if (shown === 'original') {
      setShown('translation')
      report('see_translation')
      return
    }
    if (original === undefined) {
      setShown('loading')
      // A rejected request becomes undefined, which fails the check below just like a reply with a
      // code other than 0. One branch then handles both.
      const reply = await postApi.getPostOriginContent(shortId).catch(() => undefined)
      if (reply?.code !== 0) {
        logger.error(LogCategory.UTIL, 'The original text of a post did not come', reply)
        setShown('translation')
        return
      }
      // Stored before the state turns to original, since the text is read from here from then on.
      setOriginal(reply.data.content)
    }
    setShown('original')
    report('see_original')
  }

  // The label names where a tap leads, not what is shown: under the translation it offers the
  // original.
  const labels = {
    translation: 'See_Original',
    loading: 'Content_Translating',
    original: 'See_Translation',
  } as const
  return {
    text: shown === 'original' ? original : content,
    label: isTranslated ? i18n.get(labels[shown]) : undefined,
    // Drops the promise, so the click handler gets nothing to wait for.
    toggle: () => void toggle(),
  }
}
