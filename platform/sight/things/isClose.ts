import type { Seen } from '../Seen'

/** A photo that cuts the animal off along its lower edge shows mostly the head. */
export function isClose({ width, figure }: Pick<Seen, 'width' | 'figure'>): boolean {
  const last = figure.subarray(figure.length - width * 2, figure.length - width)
  return last.filter(value => value > 0.5).length > width * 0.45
}
