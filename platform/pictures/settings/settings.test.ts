/*
 * Runs the forms of the world's apps through the same steps as a real prompt, from readForm over
 * readFormRun to findSetting, and checks which setting comes out. Settings are compared with ===,
 * which works because findSetting hands out the entries of one fixed list.
 */
import { expect, test } from 'vitest'
import { readForm, readFormRun } from '../../runs/formAnswers'
import world from '../../world/apps.json'
import { findSetting } from './settings'

const APPS = world.apps.flatMap(({ id, shortId, form, appCategory }) => {
  const items = readForm(JSON.stringify(form))
  // A locked cnet item doesn't count as a place for a photo.
  const takesPhoto = items.some(item => (item.type === 'cnet' && !item.isLock) || item.type === 'digital')
  const isGroup = items.some(item => item.type === 'groupPhoto')
  if (appCategory !== '0' || !takesPhoto || isGroup) return []
  const settingOf = (chosen: typeof items) =>
    findSetting(readFormRun(id, chosen, { cnet: [], description: [] }).prompt)
  return [{ shortId, items, settingOf }]
})

test('each app of the opening world that paints people has a scene of its own', () => {
  // No earlier words fit this wish, so "somebody" leads it to the general travel setting.
  const usual = findSetting('somebody by the sea')
  const plain = APPS.filter(({ items, settingOf }) => settingOf(items) === usual)
  expect(plain.map(({ shortId }) => shortId)).toEqual(['else5', 'warm6'])
})

test('what is chosen in a form never makes another kind of picture of it', () => {
  const changed = APPS.flatMap(({ shortId, items, settingOf }) => {
    const inputs = items.flatMap(item => (item.type === 'description' ? (item.inputs ?? []) : []))
    return inputs.flatMap(input =>
      (input.tags ?? []).flatMap(value => {
        // Only the first match is replaced, so of two identical inputs the earlier one changes.
        const chosen = JSON.stringify(items).replace(
          JSON.stringify(input),
          JSON.stringify({ ...input, value }),
        )
        return settingOf(JSON.parse(chosen)) === settingOf(items) ? [] : [`${shortId}: ${value}`]
      }),
    )
  })
  expect(changed).toEqual([])
})
