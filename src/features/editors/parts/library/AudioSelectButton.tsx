/*
 * Names the film's music on a button and opens the audio library from it. The sounds come from the
 * parent and a choice goes straight back to it, so the name changes once the parent passes the new
 * sound down. Unlike the template tile, nothing here closes the popover on a choice, which leaves
 * room to go on listening and comparing.
 */
import { useRef, useState } from 'react'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import type { PopoverPosition } from '#/ui-kit/controls/popoverPlacement'
import { CardPopover } from '../CardPopover'
import { AudioLibrary } from './AudioLibrary'
import styles from './AudioSelectButton.module.css'
import { createAudioLibrary } from './createAudioLibrary'

interface AudioSelectButtonProps {
  /**
   * Parts of a sound may be missing. Without an id it is left out of the ticked ones: one entry
   * with the id waltz and one without any give a list of just waltz.
   */
  selectAudios: Partial<AudioTemplate>[]
  onAudioSelect: (sound: AudioTemplate) => void
  position?: PopoverPosition
}

/** The music that plays, and the way to other music. */
export function AudioSelectButton({ selectAudios, onAudioSelect, position = 'rt' }: AudioSelectButtonProps) {
  const buttonRef = useRef<HTMLButtonElement>(null)
  // One library per button, made at the first render and kept while the popover opens and closes.
  const [library] = useState(createAudioLibrary)
  const [isOpen, setIsOpen] = useState(false)
  // The first sound gives the name. An empty list or a sound without a name falls back to the
  // general label.
  const name = selectAudios.at(0)?.name ?? i18n.get('Generate_Video_Music')
  return (
    <>
      <Button
        ref={buttonRef}
        type="function"
        size="mini"
        icon="base-music"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        className={styles.button}
        onClick={() => setIsOpen(true)}
      >
        <bdi>{name}</bdi>
      </Button>
      <CardPopover
        anchorRef={buttonRef}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        label={i18n.get('Generate_Video_Music')}
        position={position}
      >
        <AudioLibrary
          library={library}
          selectAudioIds={selectAudios.flatMap(({ id }) => id ?? [])}
          onAudioSelect={onAudioSelect}
        />
      </CardPopover>
    </>
  )
}
