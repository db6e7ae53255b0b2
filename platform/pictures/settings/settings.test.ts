import { expect, test } from 'vitest'
import { readForm, readFormRun } from '../../formAnswers'
import world from '../../world/apps.json'
import { findSetting } from './settings'

test('each app of the opening world that paints people has a scene of its own', () => {
  const usual = findSetting('somebody by the sea')
  const plain = world.apps.flatMap(({ id, shortId, form, appCategory }) => {
    const items = readForm(JSON.stringify(form))
    const takesPhoto = items.some(item => (item.type === 'cnet' && !item.isLock) || item.type === 'digital')
    const isGroup = items.some(item => item.type === 'groupPhoto')
    if (appCategory !== '0' || !takesPhoto || isGroup) return []
    const { prompt } = readFormRun(id, items, { cnet: [], description: [] })
    return findSetting(prompt) === usual ? [shortId] : []
  })
  expect(plain).toEqual(['else5', 'warm6'])
})
