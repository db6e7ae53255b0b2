import type { DescriptionInput } from '#/foundation/api/records/forms'
import { promptTokens } from './promptTokens'

/**
 * Of all known inputs those that a prompt names, in the order in which it does. Whose title is still the one that they
 * came with, "Input 2", are numbered anew.
 */
export function reconcileInputs(
  text: string,
  known: DescriptionInput[],
  defaultName: string,
): DescriptionInput[] {
  const ids = new Set(promptTokens(text, known).flatMap(({ id }) => id ?? []))
  const named = Array.from(ids, id => known.findLast(input => input.id === id)).filter(
    input => input !== undefined,
  )
  return named.map((input, index) =>
    isDefaultTitle(input.title, defaultName) ? { ...input, title: `${defaultName} ${index + 1}` } : input,
  )
}

/** The title that an input came with: "Input 2". */
export const isDefaultTitle = (title: string, name: string) =>
  title.startsWith(`${name} `) && /^\d+$/.test(title.slice(name.length + 1))
