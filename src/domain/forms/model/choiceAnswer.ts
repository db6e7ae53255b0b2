/** Stands for the user's own text among the chosen options; no index comes near it. */
export const CUSTOM_OPTION_VALUE = 999

export const tagIndexOf = (tags: string[], value: string) => (value ? tags.indexOf(value) : -1)

export type ChoiceAnswer = {
  /** Indexes of the chosen options, and `CUSTOM_OPTION_VALUE` for the user's own. */
  selection: number[]
  customText: string
}

/** The stored answer: the texts of the chosen options, joined by commas. */
export function writeChoiceAnswer(tags: string[], { selection, customText }: ChoiceAnswer) {
  return selection.map(index => (index === CUSTOM_OPTION_VALUE ? customText : tags[index])).join(',')
}

/** An answer as people write it, with a space after each comma. Numbers stay whole. */
export const toReadableAnswer = (answer: string) => answer.replace(/,(?=[^\s\d])/g, ', ')

/**
 * Reads a stored answer back. Options may hold commas or one another ("red", "dark red"), so the longest
 * one that fits is taken each time; what is left over is the user's own text.
 */
export function readChoiceAnswer(tags: string[], answer: string): ChoiceAnswer {
  const selection: number[] = []
  const custom: string[] = []
  let rest = answer
  while (rest) {
    const text = rest
    const [tag] = tags
      .filter(option => option && (text === option || text.startsWith(`${option},`)))
      .sort((a, b) => b.length - a.length)
    const part = tag ?? text.split(',', 1)[0]
    rest = text.slice(part.length + 1)
    if (tag === undefined) custom.push(part)
    const index = tag === undefined ? CUSTOM_OPTION_VALUE : tags.indexOf(tag)
    if (!selection.includes(index)) selection.push(index)
  }
  return { selection, customText: custom.join(',') }
}
