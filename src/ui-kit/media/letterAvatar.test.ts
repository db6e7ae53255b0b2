/*
 * Pins the exact colours and letters of avatars, with empty ids and blank names among them.
 */
import { expect, it } from 'vitest'
import { avatarColor, avatarLetter } from './letterAvatar'

// User 1 gets the hue 2027 % 361 = 222. The long id counts as 2, since its last ten digits are
// read.
it.each([
  ['1', 'rgb(57, 109, 230)'],
  ['2', 'rgb(164, 230, 57)'],
  ['361', 'rgb(230, 57, 57)'],
  ['9990000000002', 'rgb(164, 230, 57)'],
  ['', 'rgb(249, 250, 251)'],
])('user %s has the colour %s', (userId, color) => expect(avatarColor(userId)).toBe(color))

// Blanks alone give "A", no name gives nothing, and a joined emoji stays whole.
it.each([
  ['bob', 'B'],
  ['  ', 'A'],
  ['ab 👩‍🚀 c', '👩‍🚀'],
  ['7 seas', '7'],
  [undefined, ''],
])('the name %j is shown as %s', (name, letter) => expect(avatarLetter(name)).toBe(letter))
