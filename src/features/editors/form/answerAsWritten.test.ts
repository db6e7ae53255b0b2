// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createDraft } from '#/domain/build/createDraft'
import type { OpenApp } from '#/domain/build/Draft'
import { formKind } from '#/domain/build/form/formDraft'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { makeInput } from '#/domain/forms/prompt/prompt.fixture'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { answerAsWritten } from './answerAsWritten'

// The answers stand for animal, place and weather. With all three blank, each takes its first tag.
// Once "owl" is given, only the blank radio is filled, with "library", and the checkbox stays
// empty. In the last row "bus" is kept and the blank text input is not turned into "fox".
test.each([
  ['nothing is answered', ['', '', ''], ['fox', 'library', 'in rain']],
  ['a choice is passed over', ['owl', '', ''], ['owl', 'library', '']],
  ['the rest stays empty', ['', 'bus', ''], ['', 'bus', '']],
])('a try means the prompt as it is written: %s', (_, answers, expected) => {
  const [animal, place, weather] = answers
  const inputs = [
    makeInput('1', ['fox'], { userValue: animal, inputType: DescriptionInputType.Input }),
    makeInput('2', ['library', 'bus'], { userValue: place, inputType: DescriptionInputType.Radio }),
    makeInput('3', ['in rain'], { userValue: weather, inputType: DescriptionInputType.Checkbox }),
  ]
  const item = { ...createFormItem('description'), isLock: false, text: 'A {1} in a {2} {3}', inputs }
  const draft = createDraft(formKind, { app: { id: '1' } as OpenApp, content: [item], needTest: false })
  // answerAsWritten reads runForm, not content, so the item has to be put there as well.
  draft.setState({ runForm: [item] })
  answerAsWritten(draft)
  // Read afresh from the store, because the function returns nothing and writes its answers there.
  const [answered] = draft.getState().runForm
  expect('inputs' in answered && answered.inputs.map(({ userValue }) => userValue)).toEqual(expected)
})
