import { AudioSelectButton } from '#/features/editors/parts/library/AudioSelectButton'
import { findDefaultAudio } from '#/features/editors/parts/library/findDefaultAudio'
import type { Id } from '#/foundation/api/records/common'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Select } from '#/ui-kit/controls/Select'
import styles from './settings.module.css'

export interface Soundtrack {
  /** One is made for each film. */
  useAi?: boolean
  selectAudioId: Id | ''
  audios: AudioTemplate[]
}

type Mode = 'ai' | 'default' | 'null'
const NAMES: Record<Mode, TextKey> = {
  ai: 'Generate_Video_AIsoundtrack',
  default: 'Generate_Video_Music',
  null: 'Generate_Video_NoSound',
}

interface SoundtrackSettingProps extends Soundtrack {
  modes: Mode[]
  onChange: (sound: Soundtrack) => void
}

/** What one hears with a film. */
export function SoundtrackSetting({ useAi, selectAudioId, audios, modes, onChange }: SoundtrackSettingProps) {
  const present: Mode = selectAudioId ? 'default' : useAi ? 'ai' : 'null'
  const choose = (audio: AudioTemplate) =>
    onChange({ useAi: false, selectAudioId: audio.id || selectAudioId, audios: [audio] })

  async function changeMode(mode: Mode) {
    if (mode !== 'default') return onChange({ useAi: mode === 'ai', selectAudioId: '', audios: [] })
    const sound = selectAudioId ? undefined : await findDefaultAudio()
    if (sound) choose(sound)
  }

  const label = i18n.get('Node_Video_Setting_Soundtrack')
  return (
    <div className={styles.row}>
      <span className={styles.name}>{label}</span>
      {selectAudioId && <AudioSelectButton selectAudios={audios} onAudioSelect={choose} position="lt" />}
      <Select
        aria-label={label}
        options={modes.map(mode => ({ key: mode, label: i18n.get(NAMES[mode]) }))}
        value={present}
        onChange={mode => void changeMode(mode)}
      />
    </div>
  )
}
