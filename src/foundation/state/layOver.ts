export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : value === null ? 'null' : typeof value)

/**
 * Lays what comes from outside (a store's last state, a remote document) over what holds without it, record by record;
 * lists and plain values are replaced whole. A value of another kind than the one it would replace is damaged: whoever
 * reads it would fail, so the base stands.
 */
export function layOver<Base>(changes: unknown, base: Base): Base {
  if (changes === undefined || (base !== undefined && kindOf(base) !== kindOf(changes))) return base
  if (!isRecord(base) || !isRecord(changes)) return changes as Base
  const merged = Object.entries(changes).map(([name, value]) => [name, layOver(value, base[name])])
  return { ...base, ...Object.fromEntries(merged) }
}
