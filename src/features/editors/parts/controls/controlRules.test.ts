// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { canOpenSettings, findRefusal, setStrength, toggleKind } from './controlRules'

/**
 * OLD has to be an id that `CNET_KIND_OPTIONS` does not offer, or the cases about older kinds lose
 * their meaning.
 */
const [WHOLE, FACE, DEPTH, POSE, OLD] = ['26', '27', '30', '31', '7']

/**
 * Every kind starts at strength 5, so a 7 in a result can only come from the first strength that a
 * press gives. `more` is spread last and can overwrite anything, such as the picture or the lock.
 */
const picture = (id: string, kinds: string[], more: Partial<FormItemOf<'cnet'>> = {}) => ({
  ...createFormItem('cnet'),
  ...{ id, isLock: true, imgData: 'a.jpg' },
  cnets: kinds.map(cnetId => ({ cnetId, strength: 5, disabled: false })),
  ...more,
})
/**
 * Looks at the first item only and writes it as text, such as '26:5,31:7', so that order and
 * strength are checked together.
 */
const kindsOf = (items: ReturnType<typeof setStrength>) =>
  items[0].type === 'cnet' && items[0].cnets.map(({ cnetId, strength }) => `${cnetId}:${strength}`).join()

// In the last case four kinds are held already, so the items have to come back unchanged.
test.each([
  ['a press adds a kind in its place, ahead of older ones', [WHOLE, OLD], POSE, '26:5,31:7,7:5'],
  ['a press leaves what was taken', [WHOLE, POSE], WHOLE, '31:5'],
  ['a fifth kind has no room', [WHOLE, POSE, DEPTH, OLD], FACE, '26:5,31:5,30:5,7:5'],
])('%s', (_, present, kind, expected) => {
  const item = picture('a', present)
  expect(kindsOf(toggleKind([item], item, kind))).toBe(expected)
})

test('the slider adds what was not taken, and leaves it at zero', () => {
  const added = setStrength([picture('a', [POSE])], 'a', DEPTH, 3.5)
  expect(kindsOf(added)).toBe('31:5,30:3.5')
  expect(kindsOf(setStrength(added, 'a', POSE, 0))).toBe('30:3.5')
})

test('one picture gives a kind, also where another is full; faces of a group each keep theirs', () => {
  // The second picture is full and the first holds FACE, so both refusals apply to FACE and
  // 'taken' has to win. Nobody holds '29', which leaves 'full'.
  const items = [picture('a', [FACE]), picture('b', [WHOLE, POSE, DEPTH, OLD])]
  expect(findRefusal(items, items[1], FACE)).toBe('taken')
  expect(findRefusal(items, items[1], '29')).toBe('full')
  // With a position both count as faces of a group, and FACE may then be held more than once.
  const faces = [picture('a', [FACE], { position: 0 }), picture('b', [], { position: 1 })]
  expect(findRefusal(faces, faces[1], FACE)).toBeUndefined()
})

// The face with one control is closed although its picture is there, because `hasSettings` wants
// more than one control from it.
test.each([
  ['a picture that is there', picture('a', []), true],
  ['one that is still missing', picture('a', [], { imgData: '' }), false],
  ['one that people bring', picture('a', [], { imgData: '', isLock: false }), true],
  ['the one control of a face', picture('a', [FACE], { position: 0 }), false],
  ['a group without faces', createFormItem('groupPhoto'), false],
])('settings for %s: %s', (_, item, isOpen) => expect(canOpenSettings(item)).toBe(isOpen))
