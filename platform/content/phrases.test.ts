/*
 * Runs the prompts of the stored apps through the phrase tables. For the templates, each
 * translation must still lead readFormRun to the same English prompt as the original, which ties
 * the two modules together.
 */
import { expect, test } from 'vitest'
import type { FormItem } from '#/foundation/api/records/forms'
import { readFormRun } from '../runs/formAnswers'
import world from '../world/apps.json'
import { canTranslate, toEnglishPrompt, translatePrompt } from './phrases'

const templates = world.apps.filter(({ userScene }) => userScene === 30)

test('the prompt of each template speaks four languages, keeps its inputs, and gives the same picture', () => {
  const plan = (item: FormItem) => readFormRun('', [item], { cnet: [], description: [] }).prompt
  for (const { form } of templates) {
    const item = (form as FormItem[]).find(({ type }) => type === 'description' || type === 'videoGen')
    if (item?.type !== 'description' && item?.type !== 'videoGen') continue
    // No locale is passed, so this compares with the language that readerLocale gives here.
    expect(canTranslate([item], item.type)).toBe(false)
    for (const locale of ['ar-SA', 'de-DE', 'es-MX', 'ja-JP']) {
      const translated = translatePrompt(item, locale)
      const text = translated.type === 'videoGen' ? translated.prompt : translated.text
      for (const { id } of item.inputs ?? []) expect(text).toContain(`\${${id}}`)
      // English words like these would show that a phrase had no translation and was left as it
      // was.
      expect(text).not.toMatch(/\b(the|person|with)\b/)
      // What is said in a bubble may differ by language, so it is cut from both prompts, up to the
      // next comma.
      const said = /speech bubble: [^,]*/
      expect(plan(translated).replace(said, '')).toBe(plan(item).replace(said, ''))
    }
  }
})

test('typed words are understood, too', () => {
  // "Katze" has no English entry and comes back as typed, while the phrase after it is found once
  // its no-break spaces are plain ones.
  expect(toEnglishPrompt('Katze,\u00a0Sonne\u00a0hinter\u00a0dem\u00a0Haar')).toBe(
    'Katze, sun behind the hair',
  )
})

test('prompts of the first apps can be read, too', () => {
  const { form } = world.apps.find(({ shortId }) => shortId === 'tile9') ?? {}
  expect(canTranslate(form as unknown as FormItem[], 'description')).toBe(false)
})
