import { i18n } from '#/foundation/i18n/i18n'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import styles from './ResultPlace.module.css'

const MOON_PX = 72
/** A thin one: it fills while something is made. */
const PHASE = 0.12

/** Keeps the place of the first result. */
export const ResultPlace = ({ isVideo }: { isVideo: boolean }) => (
  <div className={styles.place}>
    <MoonPhase phase={PHASE} size={MOON_PX} />
    <p>{i18n.get(isVideo ? 'Node_Video_Preview' : 'Workflow_Flow_Preview_Image')}</p>
  </div>
)
