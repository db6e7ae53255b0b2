// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { errorReporter, type ReportScope } from '#/foundation/log/errorReporter'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import type { FormItem, FormItemType } from './FormItem'
import { toGenerateParams } from './toGenerateParams'

i18n.init('en-US', english)

const item = (type: FormItemType, fields: object) => ({ ...createFormItem(type), ...fields }) as FormItem
/**
 * Each answer is its own id with an exclamation mark, so a mix-up of ids and values would show.
 */
const answers = (...ids: string[]) => ({ inputs: ids.map(id => ({ id, userValue: `${id}!` })) })

it('sends the open pictures, and the prompts of a film after the others', () => {
  // The film stands first here but must come last in the result. The locked image and the group
  // photo add nothing, and the description's text yields to its inputs.
  const groups = {
    videoGen: [item('videoGen', answers('film'))],
    cnet: [item('cnet', { id: '1', imgData: 'a.jpg', position: 0 }), item('cnet', { isLock: true })],
    description: [item('description', { ...answers('a', 'b'), text: 'ignored' })],
    groupPhoto: [item('groupPhoto', { imgData: 'group.jpg' })],
  }
  expect(toGenerateParams(groups)).toEqual({
    cnet: [{ id: '1', imageUrl: 'a.jpg', position: 0 }],
    description: ['a', 'b', 'film'].map(id => ({ id, value: `${id}!` })),
  })
})

it('a run that lacks its inputs is reported once, and goes on', () => {
  const addBreadcrumb = vi.fn()
  const captureException = vi.fn()
  vi.spyOn(errorReporter, 'withScope').mockImplementation(fill =>
    fill({ addBreadcrumb, captureException } as unknown as ReportScope),
  )
  // Two of the three items fall short: the word art has text but no uploaded file, and the only
  // image has no address. The description is complete and gives no finding.
  const groups = {
    wordArt: [item('wordArt', { id: '7', text: 'HI' })],
    cnet: [item('cnet', {})],
    description: [item('description', { text: 'a boat' })],
  }
  expect(toGenerateParams(groups, { needReport: true }).artisticWord).toMatchObject({ text: 'HI' })
  const message = '艺术字参数缺失 id:7, imageUrl:, text:HI|图片组件参数缺失，均无 imageUrl'
  expect(addBreadcrumb.mock.calls).toEqual([
    [expect.objectContaining({ level: 'error', category: '生图参数校验', message })],
  ])
  expect(captureException.mock.calls).toEqual([[new Error('生图参数缺失')]])

  // Nothing is missing this time, and an empty description list is no finding either, so the count
  // stays at one.
  toGenerateParams({ cnet: [item('cnet', { imgData: 'a.jpg' })] }, { needReport: true })
  expect(captureException).toHaveBeenCalledOnce()
})
