let counter = 0

/** Time in milliseconds and four counting digits: unique while fewer than 10,000 are drawn in a millisecond. */
export function genUniqueId() {
  counter += 1
  return `${Date.now()}${String(counter).padStart(4, '0').slice(-4)}`
}
