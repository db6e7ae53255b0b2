import { useRef } from 'react'
import { findDefaultAudio } from './findDefaultAudio'
import {
  AI_SOUNDTRACK,
  modeOf,
  playSound,
  SILENCE,
  type Soundtrack,
  type SoundtrackMode,
} from './soundtracks'

/** The choice between music, the AI's own, and silence. */
export function useSoundtrackMode(soundtrack: Soundtrack, onChange: (soundtrack: Soundtrack) => void) {
  /** Somebody may go on while the music is looked for. */
  const lastChoice = useRef<SoundtrackMode>(undefined)
  const mode = modeOf(soundtrack)

  async function choose(next: SoundtrackMode): Promise<void> {
    lastChoice.current = next
    if (next === mode) return
    if (next === 'ai') return onChange(AI_SOUNDTRACK)
    if (next === 'null') return onChange(SILENCE)
    const sound = await findDefaultAudio()
    if (sound && lastChoice.current === next) onChange(playSound(sound))
  }

  return { mode, choose }
}
