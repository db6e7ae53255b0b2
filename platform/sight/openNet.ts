import { folders } from './folders'
import { readNet } from './nets/readNet'

const nets = new Map<string, ReturnType<typeof readNet>>()

/** Nothing is read before the first photo comes that needs it. */
export function openNet(name: 'people' | 'faces' | 'points' | 'things'): ReturnType<typeof readNet> {
  const net = nets.get(name) ?? readNet(folders.weights, name)
  nets.set(name, net)
  return net
}
