import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { type FlowNodeType, InputNodeType, isInputNodeType } from './nodeTypes'

interface Input {
  id: string
  type: FlowNodeType
  title: string
  exampleList?: string[]
}

/** What people fill in before a workflow runs: an item for each input node, with its id and title. */
export const inputFormItems = (nodes: Input[]): FormItem[] =>
  nodes.filter(({ type }) => isInputNodeType(type)).map(createInputItem)

function createInputItem({ id, type, title, exampleList = [] }: Input): FormItem {
  if (type === InputNodeType.Image) return { ...createFormItem('cnet', title), id, cnet: { id: '1' } }
  const item = { ...createFormItem('description', title), id }
  if (!exampleList.length) return item
  // Examples are suggestions below the field.
  const answer = { value: '', userValue: '', color: '', inputType: 0, allowCustomOption: false } as const
  return { ...item, inputs: [{ ...answer, id, title, tags: exampleList }] }
}
