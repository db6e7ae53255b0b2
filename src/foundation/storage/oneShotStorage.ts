/** Leaves a value for whoever takes it next. Texts are written as they are, so only JSON text can be taken. */
export function stashLocal(key: string, value: unknown): void {
  localStorage.setItem(key, typeof value === 'object' ? JSON.stringify(value) : String(value))
}

/** Removes a stashed value and returns it. Raises when it is not JSON: callers go on without it. */
export function takeLocal<Value = unknown>(key: string): Value | undefined {
  const text = localStorage.getItem(key)
  if (!text) return undefined
  localStorage.removeItem(key)
  return JSON.parse(text) as Value
}
