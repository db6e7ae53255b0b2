import type { FormDraft } from '#/domain/build/form/formDraft'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { isProposal } from '#/domain/forms/prompt/createInput'

/** Whoever tries their app before answering anything means the prompt as they wrote it. */
export function answerAsWritten(draft: FormDraft): void {
  const { runForm } = draft.getState()
  const missing = findMissingIds(runForm)
  for (const item of runForm) {
    if (!missing.includes(item.id) || !('inputs' in item)) continue
    const inputs = item.inputs.map(input => {
      const [words = ''] = input.tags
      return isProposal(words) ? input : { ...input, userValue: words }
    })
    draft.form.getState().changeFormNode({ id: item.id, inputs })
  }
}
