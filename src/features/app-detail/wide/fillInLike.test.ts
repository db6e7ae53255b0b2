// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { openingApp } from '#/domain/apps/model/openingApps.fixture'
import { findItem } from '#/domain/forms/model/FormItem'
import { createSessionStore } from '#/domain/runs/session/createSessionStore'
import { fillInLike } from './fillInLike'

// The three fillings build on one another in a single session, so each expectation includes what
// the earlier steps left there.
test('a picture can be used again whole, without its photo, or one input of it', () => {
  const app = openingApp('year7')
  const session = createSessionStore({ app, isWhole: true })
  // Asks the session for its state on each call, since an earlier snapshot wouldn't show the
  // changes. The photo comes first, then the words in the order of the inputs.
  const read = () => {
    const { formNode } = session.getState()
    return [
      findItem(formNode, 'cnet')?.imgData,
      ...(findItem(formNode, 'description')?.inputs ?? []).map(({ userValue }) => userValue),
    ]
  }
  const [photo, ...words] = read()
  const { param } = app.relatedImages[0]
  const { cnet, description } = JSON.parse(param)
  const others = description.map(({ value }: { value: string }) => value)
  // If the picture's words were those already in the form, the steps below would prove nothing.
  expect(others).not.toEqual(words)

  // Names the second input alone: the first and third keep their words.
  fillInLike(session, JSON.stringify({ description: [description[1]] }), false)
  expect(read()).toEqual([photo, words[0], others[1], words[2]])
  // The whole param has a photo too, but the form keeps its own.
  fillInLike(session, param, true)
  expect(read()).toEqual([photo, ...others])
  // Chosen by itself, the photo does go in.
  fillInLike(session, JSON.stringify({ cnet }), false)
  expect(read()).toEqual([cnet[0].imageUrl, ...others])
})
