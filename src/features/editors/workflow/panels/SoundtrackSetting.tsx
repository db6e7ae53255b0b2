/*
 * Lets one choose the sound of a film. The Select picks the mode, and in the 'default' mode a
 * button beside it picks the audio itself. Both ways end in the same onChange, and the soundtrack
 * is kept by the caller.
 */
import { AudioSelectButton } from '#/features/editors/parts/library/AudioSelectButton'
import { playSound, SOUNDTRACK_OPTIONS, type Soundtrack } from '#/features/editors/parts/library/soundtracks'
import { useSoundtrackMode } from '#/features/editors/parts/library/useSoundtrackMode'
import { i18n } from '#/foundation/i18n/i18n'
import { Select } from '#/ui-kit/controls/Select'
import styles from './settings.module.css'

interface SoundtrackSettingProps {
  soundtrack: Soundtrack
  /** One can be made for each film. */
  hasAi?: boolean
  /**
   * Gets a whole soundtrack, not a patch; the panels spread it over the fields of their own node.
   */
  onChange: (soundtrack: Soundtrack) => void
}

/** What one hears with a film. */
export function SoundtrackSetting({ soundtrack, hasAi = false, onChange }: SoundtrackSettingProps) {
  const { mode, choose } = useSoundtrackMode(soundtrack, onChange)
  // The visible name is a plain span that is not tied to the Select, so the same text is also
  // given as its label.
  const label = i18n.get('Node_Video_Setting_Soundtrack')
  return (
    <div className={styles.row}>
      <span className={styles.name}>{label}</span>
      {mode === 'default' && (
        <AudioSelectButton
          selectAudios={soundtrack.audios}
          onAudioSelect={sound => onChange(playSound(sound))}
          position="lt"
        />
      )}
      <Select
        aria-label={label}
        options={SOUNDTRACK_OPTIONS.filter(({ value }) => hasAi || value !== 'ai').map(
          ({ value, title }) => ({
            key: value,
            label: i18n.get(title),
          }),
        )}
        value={mode}
        onChange={next => void choose(next)}
      />
    </div>
  )
}
