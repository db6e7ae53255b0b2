/*
 * Hands 24 works to `inTurn` and checks that number 23 overtakes number 12, and that the unwanted
 * one is answered with undefined and never run.
 */
import { expect, test } from 'vitest'
import { inTurn } from './inTurn'

test('the latest work comes first, and what nobody wants any more is left out', async () => {
  const done: number[] = []
  const unwanted = 21
  let begin = () => {}
  const start = new Promise<void>(resolve => {
    begin = resolve
  })
  const works = Array.from({ length: 24 }, (_, number) =>
    inTurn(
      () => number !== unwanted,
      async () => {
        // Works that have begun wait here until all 24 are handed in.
        await start
        done.push(number)
        return number
      },
    ),
  )
  begin()
  const answers = await Promise.all(works)
  expect(answers[unwanted]).toBeUndefined()
  expect(done).toHaveLength(23)
  expect(done.indexOf(23)).toBeLessThan(done.indexOf(12))
})
