/*
 * Joins the button for the music and the choice of mode into one set of tools for a film's
 * soundtrack. Changes take two ways to the same onChange: a sound from the library becomes a
 * soundtrack through playSound, while a mode goes through choose of useSoundtrackMode. The
 * soundtrack itself stays with the parent, and only the open popover is remembered here.
 */
import { useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { BuildIconButton } from '../BuildIconButton'
import { CardPopover } from '../CardPopover'
import { AudioSelectButton } from './AudioSelectButton'
import { SoundtrackModePicker } from './SoundtrackModePicker'
import { playSound, type Soundtrack, type SoundtrackMode } from './soundtracks'
import { useSoundtrackMode } from './useSoundtrackMode'

/**
 * The Record type makes a mode without an icon a type error. The key null is the word, as in any
 * object, not the empty value.
 */
const ICONS: Record<SoundtrackMode, IconName> = {
  ai: 'base-musicAi',
  default: 'base-volumeOn',
  null: 'base-volumeOff',
}

interface SoundtrackToolsProps {
  soundtrack: Soundtrack
  onChange: (soundtrack: Soundtrack) => void
}

/** What a film is heard with: the music that plays, and the choice between music, the AI's own, and silence. */
export function SoundtrackTools({ soundtrack, onChange }: SoundtrackToolsProps) {
  const buttonRef = useRef<HTMLButtonElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  // The mode picks the icon and decides whether the button for library music is there: it shows in
  // the default mode alone.
  const { mode, choose } = useSoundtrackMode(soundtrack, onChange)

  return (
    <>
      {mode === 'default' && (
        <AudioSelectButton
          selectAudios={soundtrack.audios}
          onAudioSelect={sound => onChange(playSound(sound))}
        />
      )}
      <BuildIconButton
        ref={buttonRef}
        icon={ICONS[mode]}
        aria-label={i18n.get('Node_Video_Setting_Soundtrack')}
        selected={isOpen}
        onClick={() => setIsOpen(true)}
      />
      <CardPopover
        anchorRef={buttonRef}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        label={i18n.get('Node_Video_Setting_Soundtrack')}
        position="rt"
      >
        <SoundtrackModePicker
          {...soundtrack}
          handleOnSelect={next => {
            // Closes at once and doesn't wait for choose, whose result is dropped.
            setIsOpen(false)
            void choose(next)
          }}
        />
      </CardPopover>
    </>
  )
}
