import { i18n } from '#/foundation/i18n/i18n'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import styles from './Bubble.module.css'

const PHASES = [0.25, 0.6, 1]

/** Three moons that light up in turn: the character is typing. */
export function TypingMoons() {
  return (
    <span role="img" aria-label={i18n.get('Chatbot_Replaying')} className={styles.moons}>
      {PHASES.map(phase => (
        <MoonPhase key={phase} phase={phase} size={12} className={styles.moon} />
      ))}
    </span>
  )
}
