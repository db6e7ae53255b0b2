import { type Colour, colourIn } from '../kit/colours'

const MATERIALS: [RegExp, Colour][] = [
  [/terracotta/, '#c4694a'],
  [/oak|wood/, '#c09060'],
  [/cork/, '#b98a5e'],
  [/steel/, '#7d8890'],
  [/brass/, '#c9a04e'],
  [/rattan/, '#d0a873'],
  [/saffron/, '#e39a2e'],
  [/chalk/, '#f4f0e6'],
  [/faded green/, '#a9b79a'],
  [/linen/, '#e6dac4'],
  [/stone|concrete/, '#b9b5ac'],
]

/** What houses are made of, and what their walls are painted with. */
export const findMaterial = (name: string): Colour =>
  MATERIALS.find(([pattern]) => pattern.test(name))?.[1] ?? colourIn(name.toLowerCase()) ?? '#b9a58a'
