/*
 * Ties the popups of the remix feature to the props they are opened with, and gives some of them
 * an address. The first part exists for the type checker alone, while `remixScreens` is data at
 * run time. The props come in through `import type`, so this module does not load the screens
 * themselves.
 */
import type { FormDraft } from '#/domain/build/form/formDraft'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { WhatsAppPopupProps } from './creators/WhatsAppPopup'
import type { RemixEditorProps } from './editor/RemixEditor'
import type { RemixEntryPopupProps } from './entry/RemixEntryPopup'
import type { DescriptionCheckPopupProps } from './prompt/DescriptionCheckPopup'
import type { DesVarDeleteConfirmProps } from './prompt/DesVarDeleteConfirm'
import type { EditVideoGenPopupProps } from './prompt/EditVideoGenPopup'
import type { RemixFilterPermissionPopupProps } from './publish/RemixFilterPermissionPopup'
import type { RemixPublishProps } from './publish/RemixPublish'
import type { TrialFormProps } from './trial/TrialForm'
import type { TrialResultProps } from './trial/TrialResult'

/**
 * Module augmentation: these entries merge into the `ScreenParams` declared there. It works only
 * while the path matches that module and this file stays a module with imports or exports.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.RemixEntryPopup]: RemixEntryPopupProps
    [PopupId.RemixPopup]: RemixEditorProps
    /** Edit the open app, save what they change, and report how they were left. */
    [PopupId.DescriptionEditPopup]: { draft: FormDraft }
    [PopupId.EditVideoGenPopup]: EditVideoGenPopupProps
    [PopupId.DescriptionCheckPopup]: DescriptionCheckPopupProps
    [PopupId.DesVarDeleteConfirm]: DesVarDeleteConfirmProps
    /** Another picture for this item. */
    [PopupId.editReference]: { draft: FormDraft; id: FormItem['id'] }
    [PopupId.GenerationsPopup]: { draft: FormDraft; id: FormItem['id'] }
    /**
     * The form, the result and the publish screen are handed the same draft store, not copies. A
     * change made in one shows in the others.
     */
    [PopupId.RemixFormPopup]: TrialFormProps
    [PopupId.RemixGenResult]: TrialResultProps
    [PopupId.RemixPublish]: RemixPublishProps
    /**
     * `object` asks for no particular field; it stands for screens that need nothing from their
     * opener.
     */
    [PopupId.RejectedToast]: object
    [PopupId.RemixFilterPermissionPopup]: RemixFilterPermissionPopupProps
    [PopupId.CreatorNotice]: object
    [PopupId.CreatorCenter]: object
    [PopupId.CreatorActivity]: object
    [PopupId.DataExplainPopup]: object
    [PopupId.SubmitFilterPopup]: object
    [PopupId.CreatorEntryPopup]: object
    [PopupId.CreatorHelpPopup]: object
    [PopupId.WhatsAppPopup]: WhatsAppPopupProps
  }
}

/**
 * Only screens with a row here get a path from this table; the others are opened by id. The part
 * after the colon is a placeholder: `/remix/42` gives `appBuildId` the value `42`.
 */
export const remixScreens: ScreenRows = {
  [PopupId.CreatorActivity]: {
    path: '/creatorActivity',
  },
  [PopupId.RemixPopup]: {
    path: '/remix/:appBuildId',
    tracked: { page: 'remix' },
  },
  [PopupId.CreatorCenter]: {
    path: '/creatorCenter',
    tracked: { page: 'creator_center' },
  },
  [PopupId.CreatorNotice]: {
    path: '/creatorNotice',
  },
}
