/*
 * Draws the prizes as a row of moons from a fixed table. The order of the table is the order on
 * the page, so the middle entry, with size 76 against 56 and a full phase of 1, stands out.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import styles from './ContestPrizes.module.css'

/** The first place stands in the middle, as on a podium. */
const PRIZES = [
  { phase: 0.5, size: 56, place: 'Creator_Event_Page_Reward4', words: 'Creator_Event_Page_Reward5' },
  { phase: 1, size: 76, place: 'Creator_Event_Page_Reward2', words: 'Creator_Event_Page_Reward3' },
  { phase: 0.2, size: 56, place: 'Creator_Event_Page_Reward6', words: 'Creator_Event_Page_Reward7' },
] as const

/**
 * The text key in place also serves as the React key, so it must differ between entries.
 */
export const ContestPrizes = () => (
  <section>
    <h2 className={styles.title}>{i18n.get('Creator_Event_Page_Reward1')}</h2>
    <ul className={styles.prizes}>
      {PRIZES.map(({ phase, size, place, words }) => (
        <li key={place}>
          <MoonPhase phase={phase} size={size} className={styles.moon} />
          <h3>{i18n.get(place)}</h3>
          <p>{i18n.get(words)}</p>
        </li>
      ))}
    </ul>
  </section>
)
