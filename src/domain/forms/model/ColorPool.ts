import { COLOR_NAMES, type ColorName } from './flowColors'

/** Hands out the least used colour, so that neighbouring ports rarely share one. */
export class ColorPool {
  #counts = new Map<string, number>()
  top: ColorName = COLOR_NAMES[0]

  constructor(usedColors: string[] = []) {
    this.reset(usedColors)
  }

  reset(usedColors: string[]) {
    this.#counts.clear()
    this.applyColorChanges('add', usedColors)
  }

  peek() {
    return this.top
  }

  addColor() {
    const color = this.top
    this.applyColorChanges('add', [color])
    return color
  }

  removeColors(colors?: string | string[]) {
    if (colors) this.applyColorChanges('remove', [colors].flat())
  }

  applyColorChanges(kind: 'add' | 'remove', colors: string[]) {
    for (const color of colors) this.mapOp(kind === 'add', color)
    this.resort()
  }

  /** Counts one use more or less, without choosing the next colour anew. */
  mapOp(isAdded: boolean, color: string) {
    this.#counts.set(color, Math.max(0, this.#countOf(color) + (isAdded ? 1 : -1)))
  }

  resort() {
    this.top = COLOR_NAMES.reduce((least, name) =>
      this.#countOf(name) < this.#countOf(least) ? name : least,
    )
  }

  #countOf(color: string) {
    return this.#counts.get(color) ?? 0
  }
}
