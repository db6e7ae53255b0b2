// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { fillIn, formDrafts } from './formDrafts'

/**
 * The title belongs to the creator and imgData to the user, so one item shows both sides of a
 * draft.
 */
const photo = (title = '', imgData = '') => ({ id: 'a', type: 'cnet', title, imgData }) as FormItem
const text = (userValue = '') =>
  ({ id: 'c', type: 'description', inputs: [{ id: 'c1', userValue }] }) as unknown as FormItem

it('gives a form that opens again what was entered, and nothing that its creator has changed', () => {
  formDrafts.keep('app', text('a green whale'))
  formDrafts.keep('app', photo('Old title', 'me.jpg'))
  // The creator has renamed the photo since. Only the picture comes from the draft; the new title
  // stays.
  const [photoNow, textNow] = fillIn([photo('New title'), text()], formDrafts.read('app'))
  expect(photoNow).toMatchObject({ imgData: 'me.jpg', title: 'New title' })
  expect(textNow).toMatchObject({ inputs: [{ userValue: 'a green whale' }] })
  formDrafts.forget('app')
  // With the draft forgotten, the items come back as they went in.
  expect(fillIn([photo()], formDrafts.read('app'))).toEqual([photo()])
})

it('waits for whose session has ended, and shows nobody else what they wrote', () => {
  // Setting the user is enough to make formDrafts put away one user's drafts and read the next
  // one's.
  const be = (userId?: string) => useUserStore.setState({ userState: { userId } })
  const written = () => fillIn([text()], formDrafts.read('app'))
  be('ann')
  formDrafts.keep('app', text('a green whale'))
  // First a visitor, then another user. What the visitor writes at the end of the first round must
  // not show up for ben in the second.
  for (const other of [undefined, 'ben']) {
    be(other)
    expect(written()).toEqual([text()])
    formDrafts.keep('app', text('a red one'))
  }
  be('ann')
  // Neither of the red entries has touched the draft stored under ann.
  expect(written()).toEqual([text('a green whale')])
})
