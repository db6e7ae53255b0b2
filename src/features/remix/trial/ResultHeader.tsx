import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { Header } from '#/ui-kit/controls/Header'

/** Above what test runs have made. Closing it counts as leaving a task. */
export const ResultHeader = ({ onClose }: { onClose: () => void }) => (
  <Header
    title={i18n.get('Remix_Result')}
    backIcon="base-close"
    backClassName={TrackClickClass.TASK_BUTTON_TO_CLOSE}
    onBack={onClose}
  />
)
