import { ColorPool } from '#/domain/forms/model/ColorPool'
import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType, descriptionFormConfig } from '#/foundation/config/formConstants'
import { defaultOptions } from '#/foundation/config/formTexts'
import { i18n } from '#/foundation/i18n/i18n'

const { MAX_VARIABLES, VARIABLE_TEXT_MAX } = descriptionFormConfig

/** What the inputs of a kind of prompt are called, and how their ids begin. */
export interface InputNaming {
  defaultName: string
  idPrefix: 'description' | 'vp'
}

/** Whether an answer stands in an input since it was made, without anybody's words. */
export const isProposal = (answer: string): boolean =>
  [i18n.get('FormV2_Desc_UserInput'), i18n.get('Generate_Video_UserInput'), ...defaultOptions()].includes(
    answer,
  )

export const canAddInput = (inputs: DescriptionInput[]) => inputs.length < MAX_VARIABLES

/** A new input for a prompt that has these. Words that it stands for become its first option or example. */
export function createInput(
  inputs: DescriptionInput[],
  { defaultName, idPrefix }: InputNaming,
  { words = '', inputType = DescriptionInputType.Input } = {},
): DescriptionInput {
  const samples = inputType === DescriptionInputType.Input ? [defaultName] : defaultOptions()
  const tags = words ? [words.slice(0, VARIABLE_TEXT_MAX), ...samples.slice(1)] : samples
  return {
    id: `${idPrefix}_${genUniqueId()}`,
    title: `${defaultName} ${inputs.length + 1}`,
    value: tags[0],
    tags,
    color: new ColorPool(inputs.map(({ color }) => color)).takeColor(),
    inputType,
    allowCustomOption: false,
    description: '',
    userValue: '',
  }
}
