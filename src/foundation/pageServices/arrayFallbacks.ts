// Every browser that understands the build has the older functions; these came a little later.

type Test = (item: unknown, index: number, items: unknown[]) => boolean

/**
 * Each function works on the array it is called on through "this", so they must stay methods and
 * not become arrow functions.
 */
const fallbacks = {
  findLastIndex(this: unknown[], test: Test) {
    for (let index = this.length - 1; index >= 0; index--) {
      if (test(this[index], index, this)) return index
    }
    return -1
  },
  findLast(this: unknown[], test: Test) {
    // Without a match the index is -1, and reading that gives undefined.
    return this[fallbacks.findLastIndex.call(this, test)]
  },
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
    return [...this].sort(compare)
  },
  toReversed(this: unknown[]) {
    return [...this].reverse()
  },
  toSpliced(this: unknown[], start: number, count: number, ...items: unknown[]) {
    const copy = [...this]
    copy.splice(start, count, ...items)
    return copy
  },
  with(this: unknown[], index: number, value: unknown) {
    const copy = [...this]
    // Negative indexes count from the end: -1 in an array of three sets position 2.
    copy[index < 0 ? this.length + index : index] = value
    return copy
  },
}

// Native versions are kept. defineProperty leaves the additions non-enumerable, so for...in loops
// over arrays don't meet them.
for (const [name, value] of Object.entries(fallbacks)) {
  if (!(name in Array.prototype)) {
    Object.defineProperty(Array.prototype, name, { value, writable: true, configurable: true })
  }
}

export {}
