import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { ApiKeys } from '../board/ApiKeys'
import styles from './ApiKeysDialog.module.css'

/** The keys alone, for who was sent here for one. */
export const ApiKeysDialog = () => (
  <section className={styles.card}>
    <SheetHeader title={i18n.get('API_YourAPIKey_Label')} onClose={() => void popStack(PopupId.ApiKeys)} />
    <ApiKeys />
  </section>
)
