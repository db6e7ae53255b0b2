type Properties = Record<string, unknown>
type Condition = (properties: Properties) => boolean

const EQUALS = /^(!?)'([^']*)'\.equals\((\w+)\)$/
const NUMBER = /^(-?\d+(?:\.\d+)?) == (\w+)$/

/**
 * Reads a condition over an event's properties, such as `1 == state && 'app'.equals(type)`.
 * It is read, never run: a part of any other form holds for no event.
 */
export function readCondition(text: string): Condition {
  const parts = text.trim() ? text.split('&&').map(part => readPart(part.trim())) : []
  return properties => parts.every(part => part(properties))
}

function readPart(text: string): Condition {
  const [, not, word, name] = EQUALS.exec(text) ?? []
  if (name) return properties => (String(properties[name]) === word) !== (not === '!')
  const [, number, numberName] = NUMBER.exec(text) ?? []
  if (numberName)
    return properties => properties[numberName] !== '' && Number(properties[numberName]) === Number(number)
  return () => false
}
