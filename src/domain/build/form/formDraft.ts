import { addDefaultFormItems } from '#/domain/forms/model/addDefaultFormItems'
import { markControls } from '#/domain/forms/model/baseModel'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { dropOldWord } from '#/domain/forms/model/dropOldWord'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { needsTestSince } from '#/domain/forms/model/needsTestSince'
import { readForm } from '#/domain/forms/model/parseForm'
import { resultShape } from '#/domain/forms/model/resultShape'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import { FORM_VERSIONS } from '#/foundation/net/formVersionGate'
import { createDraftContext } from '../createDraftContext'
import type { Draft, DraftKind, DraftState } from '../Draft'
import { UnreadableApp } from '../UnreadableApp'
import { loadFormCatalogue, useFormCatalogue } from './useFormCatalogue'

const { LATEST_VERSION } = FORM_VERSIONS

/** The open app of a form builder: its content is what its creator has put into the form. */
export type FormDraft = Draft<FormItem[]>
export type FormDraftState = DraftState<FormItem[]>

/** Where changes of a form can be undone, except for what is written in its prompts: they have that by themselves. */
export const CARDS = 'cards'

export const formKind: DraftKind<FormItem[]> = {
  type: 'form',
  async read(app) {
    const { controlNets } = await loadFormCatalogue()
    const items = readForm(app.form, { ...app, cnets: controlNets })
    if (!items) throw new UnreadableApp('The stored form cannot be read')
    const complete = addDefaultFormItems(items)
    // Tells whoever runs the app how to read the rest. Without it, pictures and choices are missing there.
    if (app.formVersion === LATEST_VERSION && !findItem(items, 'meta')) {
      complete.push({ ...createFormItem('meta'), version: LATEST_VERSION })
    }
    return markControls(complete, controlNets)
  },
  write({ content, needTest }) {
    const { form, ret } = serializeForm(content)
    return { form: JSON.stringify(form), needTest, ...ret }
  },
  toRunForm: (content, { formVersion }) => deriveConsumeItems(content, { formVersion }),
  resultShape({ content, runForm }) {
    const film = findItem(content, 'animate') ?? findItem(content, 'faceSwap')
    if (film?.extra.width && film.extra.height) return film.extra
    return resultShape(findItem(runForm, 'size') ? runForm : content)
  },
  needsTest: needsTestSince,
  settle: (content, before) =>
    markControls(dropOldWord(content, before), useFormCatalogue.getState().controlNets),
}

export const { DraftContext: FormDraftContext, useDraft: useFormDraft } = createDraftContext<FormItem[]>()
