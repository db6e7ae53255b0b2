const texts = new WeakMap<object, string>()

/**
 * Forms and drawings are texts within a saved graph. What was read from one is written as the very same text until it
 * changes: the server tells by it whether the app has to be tested anew.
 */
export function withText<Data extends object>(data: Data, text: string): Data {
  texts.set(data, text)
  return data
}

export function textOf<Data extends object>(data: Data, write: (data: Data) => string): string {
  const text = texts.get(data) ?? write(data)
  texts.set(data, text)
  return text
}
