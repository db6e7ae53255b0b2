const PICTURES = import.meta.glob<string>('./pictures/*.webp', { eager: true, import: 'default' })
const CHOICES = 4
/** What hashing a text begins with. */
const SEED = 5381
const FACTOR = 33

const picture = (name: string) => PICTURES[`./pictures/${name}.webp`]

/** Spreads texts evenly over the numbers from 0 up to `count`. */
function hashText(text: string, count: number): number {
  let hash = SEED
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash, FACTOR) ^ text.charCodeAt(at)
  return (hash >>> 0) % count
}

/** Five pictures for what an app does well: always the same for one name, others for another. The creator's own go first. */
export function pickSamplePictures(name: string, [first, second, third]: string[] = []): string[] {
  const choice = hashText(name, CHOICES) + 1
  return [
    third || picture('wide-1'),
    picture(`first-${choice}`),
    second || picture('wide-2'),
    picture(`second-${choice}`),
    first || picture('wide-3'),
  ]
}
