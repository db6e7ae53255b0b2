import { COLOR_NAMES, type ColorName } from './flowColors'

/** Hands out the least used colour, so that neighbouring ports rarely share one. */
export class ColorPool {
  #counts = new Map<string, number>()

  constructor(usedColors: string[]) {
    for (const color of usedColors) this.#count(color)
  }

  takeColor(): ColorName {
    const color = COLOR_NAMES.reduce((least, name) =>
      this.#usesOf(name) < this.#usesOf(least) ? name : least,
    )
    this.#count(color)
    return color
  }

  #count(color: string) {
    this.#counts.set(color, this.#usesOf(color) + 1)
  }

  #usesOf(color: string) {
    return this.#counts.get(color) ?? 0
  }
}
