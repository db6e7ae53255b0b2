import type { FormItem } from '#/domain/forms/model/FormItem'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { WhatsAppPopupProps } from './creators/WhatsAppPopup'
import type { RemixEditorProps } from './editor/RemixEditor'
import type { RemixEntryPopupProps } from './entry/RemixEntryPopup'
import type { DescriptionCheckPopupProps } from './prompt/DescriptionCheckPopup'
import type { DesVarDeleteConfirmProps } from './prompt/DesVarDeleteConfirm'
import type { EditVideoGenPopupProps } from './prompt/EditVideoGenPopup'
import type { RemixFilterPermissionPopupProps } from './publish/RemixFilterPermissionPopup'
import type { TrialFormProps } from './trial/TrialForm'
import type { TrialResultProps } from './trial/TrialResult'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.RemixEntryPopup]: RemixEntryPopupProps & { forkAppData: ApplicationDetail }
    [PopupId.RemixPopup]: RemixEditorProps
    /** Edit the app that is open in `useBuildStore`, save what they change, and report how they were left. */
    [PopupId.DescriptionEditPopup]: object
    [PopupId.EditVideoGenPopup]: EditVideoGenPopupProps
    [PopupId.DescriptionCheckPopup]: DescriptionCheckPopupProps
    [PopupId.DesVarDeleteConfirm]: DesVarDeleteConfirmProps
    /** Another picture for this item. */
    [PopupId.editReference]: { id: FormItem['id'] }
    [PopupId.GenerationsPopup]: { id: FormItem['id'] }
    [PopupId.RemixFormPopup]: TrialFormProps
    [PopupId.RemixGenResult]: TrialResultProps
    [PopupId.RemixPublish]: { origin?: string }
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

const PROMPT_SHEET = { container: 'bottomSheet', options: { autoHeight: true, swipeable: false } } as const

export const remixScreens: ScreenRows = {
  [PopupId.CreatorActivity]: {
    load: () => import('./contest/CreatorActivity').then(m => m.CreatorActivity),
    container: 'fullPage',
    path: '/creatorActivity',
    statusBar: 'light',
  },
  [PopupId.RemixEntryPopup]: {
    load: () => import('./entry/RemixEntryPopup').then(m => m.RemixEntryPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.RemixPopup]: {
    load: () => import('./editor/RemixEditor').then(m => m.RemixEditor),
    container: 'fullPage',
    path: '/remix/:appBuildId',
    covers: true,
    statusBar: 'dark',
    tracked: { page: 'remix' },
  },
  [PopupId.DescriptionEditPopup]: {
    load: () => import('./prompt/DescriptionEditPopup').then(m => m.DescriptionEditPopup),
    ...PROMPT_SHEET,
  },
  [PopupId.EditVideoGenPopup]: {
    load: () => import('./prompt/EditVideoGenPopup').then(m => m.EditVideoGenPopup),
    ...PROMPT_SHEET,
  },
  [PopupId.DescriptionCheckPopup]: {
    load: () => import('./prompt/DescriptionCheckPopup').then(m => m.DescriptionCheckPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false, maskStyle: { background: 'transparent' } },
  },
  [PopupId.DesVarDeleteConfirm]: {
    load: () => import('./prompt/DesVarDeleteConfirm').then(m => m.DesVarDeleteConfirm),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.editReference]: {
    load: () => import('./pictures/ChangePictureSheet').then(m => m.ChangePictureSheet),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.GenerationsPopup]: {
    load: () => import('./pictures/WorksSheet').then(m => m.WorksSheet),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.RemixPublish]: {
    load: () => import('./publish/RemixPublish').then(m => m.RemixPublish),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.RemixFilterPermissionPopup]: {
    load: () => import('./publish/RemixFilterPermissionPopup').then(m => m.RemixFilterPermissionPopup),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.RejectedToast]: {
    load: () => import('./publish/RejectedToast').then(m => m.RejectedToast),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.CreatorCenter]: {
    load: () => import('./creators/CreatorCenter').then(m => m.CreatorCenter),
    container: 'fullPage',
    path: '/creatorCenter',
    covers: true,
    tracked: { page: 'creator_center' },
  },
  [PopupId.DataExplainPopup]: {
    load: () => import('./creators/DataExplainPopup').then(m => m.DataExplainPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.CreatorEntryPopup]: {
    load: () => import('./creators/CreatorEntryPopup').then(m => m.CreatorEntryPopup),
    container: 'mask',
    options: { center: true, disableMaskClose: true },
  },
  [PopupId.CreatorHelpPopup]: {
    load: () => import('./creators/CreatorHelpPopup').then(m => m.CreatorHelpPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.WhatsAppPopup]: {
    load: () => import('./creators/WhatsAppPopup').then(m => m.WhatsAppPopup),
    container: 'mask',
    options: { center: true },
  },
  [PopupId.SubmitFilterPopup]: {
    load: () => import('./contest/SubmitFilterPopup').then(m => m.SubmitFilterPopup),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.CreatorNotice]: {
    load: () => import('./creators/CreatorNotice').then(m => m.CreatorNotice),
    container: 'fullPage',
    path: '/creatorNotice',
    covers: true,
  },
  [PopupId.RemixFormPopup]: {
    load: () => import('./trial/TrialForm').then(m => m.TrialForm),
    container: 'bottomSheet',
    options: { autoHeight: true, swipeable: false },
  },
  [PopupId.RemixGenResult]: {
    load: () => import('./trial/TrialResult').then(m => m.TrialResult),
    container: 'fullPage',
    statusBar: 'light',
  },
}
