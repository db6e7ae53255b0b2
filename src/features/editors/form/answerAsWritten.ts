import type { FormDraft } from '#/domain/build/form/formDraft'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { isProposal } from '#/domain/forms/prompt/createInput'
import { DescriptionInputType } from '#/foundation/config/formConstants'

/**
 * Whoever tries their app before answering anything means the prompt as they wrote it. So does whoever passes over a choice: once
 * made, it can't be left open again.
 */
export function answerAsWritten(draft: FormDraft): void {
  const { runForm } = draft.getState()
  const missing = findMissingIds(runForm)
  for (const item of runForm) {
    if (!('inputs' in item)) continue
    const isMissing = missing.includes(item.id)
    const inputs = item.inputs.map(input => {
      const [words = ''] = input.tags
      const isOpen = isMissing || (input.inputType === DescriptionInputType.Radio && !input.userValue)
      return isOpen && !isProposal(words) ? { ...input, userValue: words } : input
    })
    if (inputs.some((input, index) => input !== item.inputs[index])) {
      draft.form.getState().changeFormNode({ id: item.id, inputs })
    }
  }
}
