import { openNet } from './openNet'
import { openPhoto } from './openPhoto'
import { findThings } from './things/findThings'

/** What people cook or drink, by the kinds that the net for things knows. */
const FOODS: [kinds: number[], food: string][] = [
  [[41], 'coffee'],
  [[46, 55], 'cake'],
  // Whatever is round, brown and baked.
  [[54], 'bun'],
  [[47], 'apple'],
  [[49], 'orange'],
]
const LEAST_SURE = 0.35
/** Less of a photo stands on a shelf behind what it is about. */
const LEAST_SHARE = 0.05

/** In one English word, the food or drink that a photo is about. */
export async function seeFood(file: Uint8Array): Promise<string | undefined> {
  const { raster } = await openPhoto(file)
  const things = await findThings(raster, openNet('things').weights)
  const least = raster.width * raster.height * LEAST_SHARE
  const foods = things.flatMap(({ kind, score, width, height }) => {
    const food = FOODS.find(([kinds]) => kinds.includes(kind))?.[1]
    return food && score > LEAST_SURE && width * height > least ? [{ food, score }] : []
  })
  return foods.toSorted((a, b) => b.score - a.score).at(0)?.food
}
