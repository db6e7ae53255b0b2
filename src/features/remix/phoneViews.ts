/*
 * Ties popup ids to the component that fills each popup and to the container and options it is
 * shown with. A `load` wraps a dynamic import in a function, so building this map fetches none of
 * the components; the import begins when `load` is called. The popups themselves are opened and
 * closed by id elsewhere, for example through `openStack` and `popStack` in the picture sheets.
 */
import { PopupId } from '#/foundation/popupIds'
import type { PhoneViews } from '#/phone-kit/PhoneViews'

/**
 * Shared by the two popups that edit words. `as const` keeps `container` as the literal
 * 'bottomSheet' instead of widening it to string. The spread is shallow, so both entries point to
 * the same `options` object.
 */
const PROMPT_SHEET = { container: 'bottomSheet', options: { autoHeight: true, swipeable: false } } as const

export const remixPhoneViews: PhoneViews = {
  [PopupId.CreatorActivity]: {
    // The component is a named export, so `then` has to pick it out of the module.
    load: () => import('./contest/CreatorActivity').then(m => m.CreatorActivity),
    container: 'fullPage',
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
    covers: true,
    statusBar: 'dark',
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
    // Written out instead of spreading `PROMPT_SHEET`: an `options` key after the spread would
    // replace the whole object, not add `maskStyle` to it.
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
    // The id and the component have different names here, so look for `editReference` to find who
    // opens or closes this sheet.
    load: () => import('./pictures/ChangePictureSheet').then(m => m.ChangePictureSheet),
    container: 'bottomSheet',
    options: { autoHeight: true },
  },
  [PopupId.GenerationsPopup]: {
    // Opened from `ChangePictureSheet` with the draft and the item's id, and lies above it. A
    // choice made in it closes both.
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
    covers: true,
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
    covers: true,
  },
  [PopupId.RemixFormPopup]: {
    // Another pair whose names differ: the id speaks of a form popup, the module of a trial. The
    // same goes for `RemixGenResult` below.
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
