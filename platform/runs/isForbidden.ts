import { hasProhibitedWord } from '#/domain/forms/model/prohibitedWords'

/** Stands for the check of a text against the guidelines; "forbidden" is there to try a refusal. */
export function isForbidden(text: string): boolean {
  return /forbidden/i.test(text) || hasProhibitedWord(text)
}
