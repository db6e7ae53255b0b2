import type { FormItem as StoredFormItem } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import { parseJson } from '#/foundation/util/parseJson'

/** What a picture keeps of the run that made it. Old ones lack fields, and the avatar's folder may stand beside them. */
export type StoredParam = Partial<GenerateParams> & { path?: string }

/** The object behind a stored text; nothing when there is none. */
export function readObject<T extends object = StoredParam>(text: unknown): T | undefined {
  const value = text ? parseJson(text) : undefined
  return value && typeof value === 'object' && !Array.isArray(value) ? (value as T) : undefined
}

/** Stored lists may be missing or damaged. */
export const listOf = <T>(value?: T[]): T[] =>
  Array.isArray(value) ? value.filter(entry => entry != null) : []

export const readStoredForm = (form?: string) => listOf(form ? (parseJson(form) as StoredFormItem[]) : [])
