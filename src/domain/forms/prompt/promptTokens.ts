import type { DescriptionInput } from '#/foundation/api/records/forms'

export interface PromptToken {
  type: 'newline' | 'input' | 'text'
  value: string
  /** Where in the text it begins. */
  at: number
}

/** What a chip shows: the first option or example of its input. */
export const inputLabel = ({ tags, title }: Pick<DescriptionInput, 'tags' | 'title'>) => tags[0] || title

/** A prompt cut up for reading. A reference without an input stands for itself. */
export function promptTokens(text: string, inputs: DescriptionInput[]): PromptToken[] {
  const parts = text.replaceAll('\\n', '\n').matchAll(/\$\{([^\n]+?)\}|[^${}\n]+|[${}\n]/g)
  return Array.from(parts, ({ 0: value, 1: id, index: at }) => {
    if (value === '\n') return { type: 'newline', value, at }
    if (id === undefined) return { type: 'text', value, at }
    const input = inputs.findLast(entry => entry.id === id)
    return { type: 'input', value: input ? inputLabel(input) : value, at }
  })
}
