// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from './popupStack'
import { resolveLinkTarget } from './resolveLinkTarget'
import '#/phone/wire'

vi.hoisted(() => {
  console.debug = () => {}
})

const follow = (query: string) => resolveLinkTarget(new URLSearchParams(query))?.()

it('opens a screen at its address, whatever the id holds', () => {
  // Parsing turns "%23" into "#". The address must escape the slash, "?", "=" and "#" again, or
  // the id would spill out of its path segment.
  follow('target=postDetail&id=../7?a=b%23')
  const [{ id, props, url }] = usePopupStackStore.getState().stack
  expect([id, props, url]).toEqual([PopupId.PostDetail, { postId: '../7?a=b#' }, '/post/..%2F7%3Fa%3Db%23'])
})

// "toString" is inherited by every `links` object, hence the own-property check; "postDetail" is
// known, but its path needs an id.
it.each(['', 'id=7', 'target=toString', 'target=unknown', 'target=postDetail'])(
  'knows no way for "%s"',
  query => {
    expect(resolveLinkTarget(new URLSearchParams(query))).toBeUndefined()
  },
)
