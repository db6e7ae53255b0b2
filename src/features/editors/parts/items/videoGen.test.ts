// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import type { ActionTemplate, AudioTemplate } from '#/foundation/api/records/forms'
import { playSound } from '../library/soundtracks'
import {
  addVideo,
  chooseAction,
  rememberVideo,
  removeAction,
  removeVideo,
  setSoundtrack,
  soundtrackOf,
} from './videoGen'

const sound = (id: string): AudioTemplate => ({ id, name: id, filePath: `${id}.mp3` })
const [WALTZ, POLKA] = [sound('waltz'), sound('polka')]
/**
 * Holds WALTZ but not POLKA. By that difference removeAction tells the template's own music from a
 * later choice.
 */
const TEMPLATE = { id: 'soak', prompt: 'Warm water rises', audios: [WALTZ] } as ActionTemplate

/**
 * A form with words typed by hand: addVideo fills an empty list, then the prompt is set on the
 * item that holds the words.
 */
function written() {
  const items = addVideo([])
  return changeItem(items, { id: findItem(items, 'videoGen')?.id ?? '', prompt: 'A candle flickers' })
}
const words = (items: ReturnType<typeof written>) => findItem(items, 'videoGen')?.prompt

// Starts from an empty list, so anything that removeVideo forgot would show up in the last
// comparison.
test('films come with a soundtrack by the AI, and go with all that is theirs', () => {
  expect(soundtrackOf(addVideo([])).useAi).toBe(true)
  expect(removeVideo(written())).toEqual([])
})

// The list from before is read again after the template was chosen, so this also fails if
// chooseAction changes the list it is given.
test('a template replaces words and music, and gives them back', () => {
  const before = written()
  const chosen = chooseAction(before, TEMPLATE, WALTZ)
  expect(words(chosen)).toBe('Warm water rises')
  expect(soundtrackOf(chosen)).toEqual(playSound(WALTZ))
  const after = removeAction(chosen, rememberVideo(before))
  expect(words(after)).toBe('A candle flickers')
  expect(soundtrackOf(after)).toEqual(soundtrackOf(before))
})

// The remembered soundtrack is the AI's, so finding POLKA at the end proves that it was not put
// back.
test('music that was chosen after the template stays without it', () => {
  const before = written()
  const chosen = setSoundtrack(chooseAction(before, TEMPLATE, WALTZ), playSound(POLKA))
  expect(soundtrackOf(removeAction(chosen, rememberVideo(before)))).toEqual(playSound(POLKA))
})
