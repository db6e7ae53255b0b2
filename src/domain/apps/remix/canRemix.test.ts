// @vitest-environment happy-dom

import { expect, test } from 'vitest'
import type { Publication } from '#/foundation/api/records/apps'
import { canRemix } from './canRemix'

/**
 * Selects the second entry of `styles`, so a match by id can be told from a fallback to the first.
 */
const style = { type: 'style', selectId: '7' }
const prompt = { type: 'description', text: 'a boat' }
/**
 * Locked and already holding an image, so it is the creator's own; one row unlocks it to make it
 * the user's to bring.
 */
const picture = { type: 'cnet', isLock: true, imgData: 'a.jpg', path: '/p/', id: 'c' }
const group = { type: 'groupPhoto', isLock: true, imgData: 'a.jpg' }
const styles = [
  { id: '6', sdVersion: 'flux.1dev' },
  { id: '7', sdVersion: 'qwen-image' },
  { id: '8', sdVersion: 'SDXL' },
]
const beginner = [0, 0, 0]

// Each row gives a title, the form, fields laid over the resource, the three level counts and the
// expected answer. The last three rows pin the limit for group photos: a total of 1 is refused,
// while 1+1+0 and 0+0+2 both reach two and are allowed.
test.each<[string, unknown, object, number[], boolean]>([
  ['a prompt', [style, prompt], {}, beginner, true],
  ['a picture of the creator', [style, picture], {}, beginner, true],
  ['the prompt of a film', [style, { type: 'videoGen', prompt: 'it snows' }], {}, beginner, true],
  ['nothing to change', [style, { type: 'description', text: '' }], {}, beginner, false],
  ['a picture that users bring', [style, { ...picture, isLock: false }], {}, beginner, false],
  ['word art beside the prompt', [style, prompt, { type: 'wordArt' }], {}, beginner, false],
  ['an older model', [{ type: 'style', selectId: '8' }, prompt], {}, beginner, false],
  ['a style that is gone: the first one counts', [{ ...style, selectId: '9' }, prompt], {}, beginner, true],
  ['no styles', [style, prompt], { styleArr: [] }, beginner, false],
  ['a swapped face', [style, prompt], { appCategory: '2' }, beginner, false],
  ['a workflow', [style, prompt], { type: 'node' }, beginner, false],
  ['a damaged form', '[{', {}, beginner, false],
  ['a group photo, after one app', [style, group], {}, [1, 0, 0], false],
  ['a group photo, after two apps', [style, group], {}, [1, 1, 0], true],
  ['a group photo, after two of them', [style, group], {}, [0, 0, 2], true],
])('%s', (_name, form, more, [level1Count, level2Count, level3Count], isAllowed) => {
  // A text goes in as it is, since encoding '[{' would turn it into valid JSON.
  const text = typeof form === 'string' ? form : JSON.stringify(form)
  // `more` comes last so that a row can override the type, category or styles.
  const resource = { type: 'form', appCategory: '0', styleArr: styles, form: text, ...more }
  const app = { resource } as unknown as Publication
  expect(canRemix(app, { level1Count, level2Count, level3Count })).toBe(isAllowed)
})
