import { addDefaultFormItems } from '#/domain/forms/model/addDefaultFormItems'
import { markControls } from '#/domain/forms/model/baseModel'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { needsTestSince } from '#/domain/forms/model/needsTestSince'
import { readForm } from '#/domain/forms/model/parseForm'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import { createDraftContext } from '../createDraftContext'
import type { Draft, DraftKind, DraftState } from '../Draft'
import { loadFormCatalogue, useFormCatalogue } from './useFormCatalogue'

/** The open app of a form builder: its content is what its creator has put into the form. */
export type FormDraft = Draft<FormItem[]>
export type FormDraftState = DraftState<FormItem[]>

export const formKind: DraftKind<FormItem[]> = {
  type: 'form',
  async read(app) {
    const { controlNets } = await loadFormCatalogue()
    const items = readForm(app.form, { ...app, cnets: controlNets })
    if (!items) throw new Error('The stored form cannot be read')
    return markControls(addDefaultFormItems(items), controlNets)
  },
  write({ content, needTest }) {
    const { form, ret } = serializeForm(content)
    return { form: JSON.stringify(form), needTest, ...ret }
  },
  toRunForm: (content, { formVersion }) => deriveConsumeItems(content, { formVersion }),
  needsTest: needsTestSince,
  settle: content => markControls(content, useFormCatalogue.getState().controlNets),
}

export const { DraftContext: FormDraftContext, useDraft: useFormDraft } = createDraftContext<FormItem[]>()
