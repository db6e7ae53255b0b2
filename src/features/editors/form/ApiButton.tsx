/*
 * Draws the button that leads from a form draft to the API popup. A press checks the values as
 * filled in and either tells the problem in a toast or opens the popup with the run parameters and
 * the form, both as JSON strings.
 */
import type { FormDraft } from '#/domain/build/form/formDraft'
import { groupByType } from '#/domain/forms/model/formGroups'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { type ValidateOptions, validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'

const CHECKS: ValidateOptions = {
  validFormEmpty: true,
  validStyleReady: true,
  validAnyGenNeeded: true,
  validContainIllegalComp: true,
  validForbiddenFaceSwap: true,
}

/** Shows how a program runs the open app as it is filled in, or says why none can. */
export function ApiButton({ draft }: { draft: FormDraft }) {
  function press() {
    // Read at the press and not subscribed to, so the button needs no rerender while the form is
    // filled in and still uses the latest values.
    const { app, content, runForm } = draft.getState()
    // The check and the parameters both use these synced items, so what is shown is what was
    // checked.
    const items = syncReferencedImages(runForm)
    const problem = validateGenerateForm(true, items, CHECKS, content)
    if (problem) return Toast.info(i18n.get(problem.text))
    // Placed after the spread below, these ids win over any of the same name among the parameters.
    const { id: appId, versionId } = app
    openStack(PopupId.ApiAccess, {
      appId,
      param: JSON.stringify({ ...toGenerateParams(groupByType(items)), appId, versionId }),
      form: JSON.stringify(serializeForm(content).form),
    })
  }

  return (
    <Button type="secondary" size="small" onClick={press}>
      {i18n.get('API_API_Action')}
    </Button>
  )
}
