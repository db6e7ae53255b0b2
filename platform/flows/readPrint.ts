import type { FormItem } from '#/foundation/api/records/forms'
import type { Print } from '../pictures/Sketch'
import type { Given } from './Flow'

const INPUT = /\$\{([^}]+)\}/g
/** What stands before an input that is to be read in the picture. */
const LETTERING =
  /letter|head(?:ing|line)|caption|title|\bname|line|sentence|verse|\btexts?\b|word|say|bubble|panel|["“„«]$/i
/** Texts that only tell how it is to look. */
const MOOD = /colou?r|light|mood|style|feeling/i

/** The texts that a picture is to have in it; nothing if there are none. */
export function readPrint(items: FormItem[], arrived: Map<string, Given>): Print | undefined {
  const prompt = items.find(item => item.type === 'description')
  if (prompt?.type !== 'description') return undefined
  const texts: string[] = []
  const subjects: string[] = []
  for (const { 1: port, index } of prompt.text.matchAll(INPUT)) {
    const given = arrived.get(port)
    if (!given || !('text' in given)) continue
    const [clause = ''] = prompt.text
      .slice(0, index)
      .split(/[,;.]\s/)
      .slice(-1)
    // Whoever types a wish into a form wants to see it, not to read it.
    const isWritten = given.shows !== undefined && clause.trim() !== '' && !MOOD.test(clause)
    if (isWritten || LETTERING.test(clause)) {
      texts.push(given.text)
      subjects.push(given.shows ?? given.text)
    }
  }
  return texts.length
    ? { wish: prompt.text.replace(INPUT, ''), texts, subject: subjects.join(', ') }
    : undefined
}
