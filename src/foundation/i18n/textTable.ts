import { i18n, type TextKey } from './i18n'

/** Texts by name, looked up each time they are read. */
export function textTable<Name extends string>(keys: Record<Name, TextKey>): Readonly<Record<Name, string>> {
  const entries = Object.entries<TextKey>(keys).map(([name, key]) => [name, { get: () => i18n.get(key) }])
  return Object.defineProperties({} as Record<Name, string>, Object.fromEntries(entries))
}
