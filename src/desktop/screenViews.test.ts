// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { PopupId } from '#/foundation/popupIds'
import { PHONE_VIEWS } from '#/start/phoneViews'
import { isNarrow } from './screenViews'
import './wire'

it('shows the phone’s view wherever it promises to', () => {
  // A numeric enum also maps its numbers back to names, so its values hold both. Only the numbers
  // are ids.
  const ids = Object.values(PopupId).filter(id => typeof id === 'number')
  const lost = ids.filter(id => isNarrow(id) && !(id in PHONE_VIEWS))
  expect(lost.map(id => PopupId[id])).toEqual([])
})
