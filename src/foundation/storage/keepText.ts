/** Stores a text that events can do without: a full storage must never stop the feature that reports. */
export function keepText(storage: Storage, key: string, text: string): boolean {
  try {
    storage.setItem(key, text)
    return true
  } catch {
    return false
  }
}
