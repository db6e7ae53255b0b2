import type { DescriptionInput } from '#/foundation/api/records/forms'

export interface PromptToken {
  type: 'newline' | 'input' | 'text'
  /** The words to read. */
  value: string
  /** The input that is meant. A reference to none stands for itself. */
  id?: DescriptionInput['id']
  /** Where in the text it begins. */
  at: number
}

/** A text cut into references ("${id}"), line breaks (also written as backslash and n), and what lies between. */
const PARTS = /\$\{((?:(?!\$\{)[^}\n])+)\}|\\n|\n|(?:(?!\\n)[^${}\n])+|[${}]/g

/** What a chip shows: the first option or example of its input. */
export const inputLabel = ({ tags, title }: Pick<DescriptionInput, 'tags' | 'title'>) => tags[0] || title

/** A stored prompt, cut up for reading. */
export function promptTokens(text: string, inputs: DescriptionInput[]): PromptToken[] {
  return Array.from(text.matchAll(PARTS), ({ 0: value, 1: id, index: at }) => {
    if (value === '\n' || value === '\\n') return { type: 'newline', value: '\n', at }
    if (id === undefined) return { type: 'text', value: softenSpaces(value), at }
    const input = inputs.findLast(entry => entry.id === id)
    return input ? { type: 'input', value: inputLabel(input), id, at } : { type: 'input', value, at }
  })
}

/** Lines may end at any blank, and control characters show as one. */
export const softenSpaces = (text: string) => text.replace(/(?![\n\t])\p{Cc}|\u00a0/gu, ' ')

/**
 * Descriptions keep the blanks that were typed into them as no-break spaces. What stood in the text before stays as it
 * is.
 */
export function hardenTypedSpaces(text: string, before: string): string {
  const old = before.replaceAll('\\n', '\n')
  const soft = softenSpaces(old)
  const shorter = Math.min(text.length, soft.length)
  let start = 0
  while (start < shorter && text[start] === soft[start]) start++
  let end = 0
  while (end < shorter - start && text.at(-1 - end) === soft.at(-1 - end)) end++
  const written = text.slice(start, text.length - end)
  // Words that have moved are not new.
  const isTyped = written === ' ' || start + end === soft.length
  return (
    old.slice(0, start) +
    (isTyped ? written.replaceAll(' ', '\u00a0') : written) +
    old.slice(old.length - end)
  )
}
