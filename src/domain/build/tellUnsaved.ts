import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import type { SaveStage } from './Draft'

const REASONS: Partial<Record<SaveStage, TextKey>> = {
  failed: 'Common_Save_Failed_Toast',
  offline: 'Build_Save_Offline',
  deleted: 'Message_CreatorDeleted_Type',
}

/** Why something that needs a saved app can't begin. Whoever has to choose between two versions sees it already. */
export function tellUnsaved(saving: SaveStage): void {
  if (saving !== 'outdated') Toast.error(i18n.get(REASONS[saving] ?? 'Build_BuildPage_Autosave_Toast'))
}
