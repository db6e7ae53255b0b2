/*
 * Switches a comment between its own words and a translation that is fetched on the first tap. The
 * text then stays in the component's state, so later taps flip between the two without a request.
 * Reports are remembered outside the hook, which lets them survive a comment that is unmounted and
 * shown again.
 */
import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { commentApi } from '#/foundation/api/commentApi'
import type { Comment } from '#/foundation/api/records/posts'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { LogCategory, logger } from '#/foundation/log/logger'
import { Toast } from '#/foundation/util/Toast'

type Shown = 'original' | 'loading' | 'translation'

/**
 * Each label names what a tap will do, not what is shown, except while loading, when a tap does
 * nothing.
 */
const LABELS = {
  original: 'See_Translation',
  loading: 'Content_Translating',
  translation: 'See_Original',
} as const

const reported = new Set<string>()

/** Each comment is reported once as long as the page lives. */
function report(name: 'see_translation' | 'see_original', id: string) {
  const key = `${name}-${id}`
  if (reported.has(key)) return
  reported.add(key)
  tracker.action[name]({ comment_id: id, content_type: 'comment' })
}

/**
 * Gives undefined for a refusal as well as for a thrown error, and the user has seen the toast by
 * then.
 */
async function fetchTranslation(id: string): Promise<string | undefined> {
  try {
    const reply = await commentApi.commentTranslation(id)
    if (reply.code === 0) return reply.data.translationText
    logger.error(LogCategory.UTIL, 'a comment was not translated', reply)
  } catch (error) {
    logger.error(LogCategory.UTIL, 'a comment could not be translated', error)
  }
  Toast.error(i18n.get('Create_Translatefailed_toast'))
}

/** What a comment says, as it was written or in the reader's language. Without a label there is nothing to translate. */
export function useCommentTranslation({
  id,
  content,
  languageType,
}: Pick<Comment, 'id' | 'content' | 'languageType'>) {
  const [shown, setShown] = useState<Shown>('original')
  const [translated, setTranslated] = useState<string>()
  // Brings the locale into the form of languageType first: en-US becomes en_US. An empty
  // languageType never counts as foreign.
  const isForeign = Boolean(languageType) && languageType !== currentLocale().replace('-', '_')

  async function translate() {
    setShown('loading')
    const text = await fetchTranslation(id)
    setTranslated(text)
    // After a failure translated stays undefined, so the next tap asks the server again.
    setShown(text === undefined ? 'original' : 'translation')
    report('see_translation', id)
  }

  function toggle() {
    if (shown === 'loading') return
    if (shown === 'translation') {
      setShown('original')
      report('see_original', id)
    } else if (translated === undefined) void translate()
    else setShown('translation')
  }

  return {
    content: shown === 'translation' && translated !== undefined ? translated : content,
    label: isForeign && content ? i18n.get(LABELS[shown]) : undefined,
    toggle,
  }
}
