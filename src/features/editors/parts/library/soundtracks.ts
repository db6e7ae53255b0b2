/*
 * Defines the choices of sound for a film and the values that stand for them. The mode isn't a
 * field of a Soundtrack: modeOf derives it from useAi and selectId, and the values built here map
 * back to their own modes.
 */
import type { AudioTemplate } from '#/foundation/api/records/forms'
import type { TextKey } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'

/** "default" is music from the library. */
export type SoundtrackMode = 'ai' | 'default' | 'null'

interface SoundtrackOption {
  value: SoundtrackMode
  icon: IconName
  title: TextKey
  subtitle: TextKey
  isNew?: boolean
}

export const SOUNDTRACK_OPTIONS: SoundtrackOption[] = [
  {
    value: 'ai',
    icon: 'base-musicAi',
    title: 'Generate_Video_AIsoundtrack',
    subtitle: 'Generate_Video_AIsoundtrack_Subtitle',
    isNew: true,
  },
  {
    value: 'default',
    icon: 'base-music',
    title: 'Generate_Video_Music',
    subtitle: 'Generate_Video_Music_Subtitle',
  },
  {
    value: 'null',
    icon: 'base-musicOff',
    title: 'Generate_Video_NoSound',
    subtitle: 'Generate_Video_NoSound_Subtitle',
  },
]

/** What a film is heard with. */
export interface Soundtrack {
  useAi: boolean
  selectId: string
  audios: Partial<AudioTemplate>[]
}

/**
 * This and SILENCE are single shared objects, so replace them rather than changing their audios in
 * place.
 */
export const AI_SOUNDTRACK: Soundtrack = { useAi: true, selectId: '', audios: [] }
export const SILENCE: Soundtrack = { useAi: false, selectId: '', audios: [] }
export const playSound = (sound: AudioTemplate): Soundtrack => ({
  useAi: false,
  selectId: sound.id,
  audios: [sound],
})

export function modeOf({ useAi, selectId }: Pick<Soundtrack, 'useAi' | 'selectId'>): SoundtrackMode {
  // The AI wins even over a selected id. Without it, selectId "7" gives "default" and an empty one
  // the string "null", not the value null.
  if (useAi) return 'ai'
  return selectId ? 'default' : 'null'
}
