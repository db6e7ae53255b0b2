// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { ControlNet } from '#/foundation/api/records/forms'
import { markControls } from './baseModel'
import { createFormItem } from './createFormItem'
import type { FormItem } from './FormItem'

/**
 * `OLD` is missing from `NETS` on purpose: it stands for a kind of which nothing is known.
 */
const [FACE, POSE, OLD] = ['27', '31', '7']
const NETS = [
  { id: FACE, styleSupport: ['SD1.5', 'SDXL', 'flux.1dev'] },
  { id: POSE, styleSupport: ['SD1.5', 'SDXL'] },
] as ControlNet[]

const style = (look: object): FormItem => ({ ...createFormItem('style'), styles: [look as never] })
/**
 * With a position the picture fills a face of a group photo, without one it is an ordinary
 * picture. `OLD` starts out disabled, to show that its mark is left alone.
 */
const picture = (kinds: string[], position?: number): FormItem => ({
  ...createFormItem('cnet'),
  ...{ position, cnets: kinds.map(cnetId => ({ cnetId, strength: 5, disabled: cnetId === OLD })) },
})
const marks = (items: FormItem[]) =>
  markControls(items, NETS).flatMap(item =>
    item.type === 'cnet' ? item.cnets.map(({ disabled }) => disabled) : [],
  )

// A style without flags counts as SD1.5, which both nets support. `isFLux_s` means FLUX, which
// only `FACE` supports, and no net here lists QWEN.
test.each([
  ['an older style', {}, [false, false, true]],
  ['one of the fast new ones', { isFLux_s: true }, [false, true, true]],
  ['one that no control works with', { isQWen: true }, [true, true, true]],
])('%s decides which controls work; of older ones nothing is known', (_, look, expected) => {
  expect(marks([style(look), picture([FACE, POSE, OLD])])).toEqual(expected)
})

// Only the face control of the ordinary picture goes; its pose stays.
test('where a group photo gives the faces, another picture gives none', () => {
  expect(marks([picture([FACE, POSE]), picture([FACE], 0)])).toEqual([true, false, false])
})

// The first call disables `POSE`. The second finds nothing to change and must return the very same
// array, hence `toBe`.
test('items that are marked already stay the same', () => {
  const items = markControls([style({ isFLux: true }), picture([FACE, POSE])], NETS)
  expect(markControls(items, NETS)).toBe(items)
})
