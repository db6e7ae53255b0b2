/*
 * Works through a net's steps in order and keeps their results by name, beginning with the photo.
 * Each step finds its inputs among the earlier results, or else among the weights, so a step must
 * come after those it takes from. A result is dropped once the last step that names it has run.
 */
import { clip, combine, convolve, convolveEach, double, pool, unfold } from './layers'
import type { Step } from './readNet'
import type { Tensor, Weights } from './Tensor'

/** Sends a picture through the layers of a net and gives what the last one says. */
export function runNet(photo: Tensor, steps: Step[], weights: Record<string, Weights>): Tensor {
  const results = new Map<string, Tensor>([['photo', photo]])
  // Results that nobody needs any more make room for the next ones.
  const lastUse = new Map(steps.flatMap(({ from }, index) => from.map(name => [name, index] as const)))
  let result = photo
  steps.forEach((step, index) => {
    result = runStep(step, results, weights)
    results.set(step.name, result)
    // A later entry in the map replaces an earlier one, so the index here is that of the last
    // user; dropping a result sooner would send the lookup on to the weights.
    for (const name of step.from) if (lastUse.get(name) === index) results.delete(name)
  })
  return result
}

function runStep(
  { layer, from, stride, side = 1 }: Step,
  results: Map<string, Tensor>,
  weights: Record<string, Weights>,
): Tensor {
  // Stored constants can thus be added or multiplied like results.
  const [input, other] = from.map(name => results.get(name) ?? toTensor(weights[name]))
  const filter = weights[from[1]]
  switch (layer) {
    case 'convolve':
      return convolve(input, filter, { stride })
    case 'convolveEach':
      return convolveEach(input, filter, { stride })
    case 'unfold':
      return unfold(input, filter)
    case 'double':
      return double(input)
    case 'mean':
      return pool(input, { side, stride: side, isMean: true })
    case 'add':
      return combine(input, other, false)
    case 'multiply':
      return combine(input, other, true)
    case 'clip':
      return clip(input)
    case 'clip6':
      return clip(input, 6)
    case 'sigmoid':
      return { ...input, data: input.data.map(value => 1 / (1 + Math.exp(-value))) }
    default:
      throw new Error(`Unknown layer "${layer}"`)
  }
}

/**
 * The shape is ignored: 24 values become one pixel with 24 channels.
 */
const toTensor = ({ data }: Weights): Tensor => ({ data, height: 1, width: 1, channels: data.length })
