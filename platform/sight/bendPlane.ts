import type { Point } from './Seen'

/** How freely points may move apart. A stiffer sheet forgives points that were set a little off. */
const STIFFNESS = 800

/**
 * A sheet that is bent so that every point of `to` comes to lie on its partner in `from`, and all between them as
 * evenly as possible. Tells where a place came from.
 */
export function bendPlane(to: Point[], from: Point[]): (x: number, y: number) => Point {
  const count = to.length
  const rows = to.map(([x, y], row) => [
    ...to.map(([otherX, otherY], column) =>
      row === column ? STIFFNESS : pull((x - otherX) ** 2 + (y - otherY) ** 2),
    ),
    1,
    x,
    y,
    ...from[row],
  ])
  // Bending alone must neither move nor turn the sheet.
  for (const part of [() => 1, ([x]: Point) => x, ([, y]: Point) => y])
    rows.push([...to.map(point => part(point)), 0, 0, 0, 0, 0])
  const solved = solve(rows)
  return (x, y) => {
    const result: Point = [0, 0]
    for (const side of [0, 1] as const) {
      let sum = solved[count][side] + solved[count + 1][side] * x + solved[count + 2][side] * y
      for (let index = 0; index < count; index++)
        sum += solved[index][side] * pull((x - to[index][0]) ** 2 + (y - to[index][1]) ** 2)
      result[side] = sum
    }
    return result
  }
}

const pull = (square: number) => (square ? square * Math.log(square) : 0)

/** Gauss: the last two columns are the wanted results. */
function solve(rows: number[][]): [number, number][] {
  const count = rows.length
  for (let column = 0; column < count; column++) {
    let best = column
    for (let row = column; row < count; row++) {
      if (Math.abs(rows[row][column]) > Math.abs(rows[best][column])) best = row
    }
    ;[rows[column], rows[best]] = [rows[best], rows[column]]
    const pivot = rows[column]
    for (let row = 0; row < count; row++) {
      const factor = rows[row][column] / pivot[column]
      if (row === column || !factor) continue
      for (let index = column; index < count + 2; index++) rows[row][index] -= factor * pivot[index]
    }
  }
  return rows.map((row, index) => [row[count] / row[index], row[count + 1] / row[index]])
}
