/*
 * Shows sounds as cards with two separate buttons: one plays or pauses, the other takes the sound
 * for the film. Playing is local and comes from useAudioPlayback, while the choice comes in from
 * the parent and goes back to it, so listening changes nothing in the form. LibraryFrame brings
 * search, tabs and paging around the grid.
 */
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildIconButton } from '../BuildIconButton'
import styles from './AudioLibrary.module.css'
import type { createAudioLibrary } from './createAudioLibrary'
import { LibraryFrame } from './LibraryFrame'
import { useAudioPlayback } from './useAudioPlayback'

/**
 * The length of the ring around the disc, about 119.4. The 19 is the radius of the circle drawn
 * below, and both must change together, or the ring would close too early or too late.
 */
const RING = 2 * Math.PI * 19
/**
 * How many grey cards stand in while the first sounds load.
 */
const CARDS = 12

interface AudioLibraryProps {
  library: ReturnType<typeof createAudioLibrary>
  /**
   * Decides which cards are ticked. It is compared by id, so a sound is recognised even if it is
   * another object than the one in the library.
   */
  selectAudioIds: string[]
  onAudioSelect: (sound: AudioTemplate) => void
}

/** Music to choose from: a press plays it, the tick takes it. */
export function AudioLibrary({ library, selectAudioIds, onAudioSelect }: AudioLibraryProps) {
  // The ring is one dash as long as the circle, pushed back by the share still to come: a share of
  // 0 hides it, 0.25 leaves an offset of about 89.5 and shows a quarter, and 1 closes it.
  const { playingId, toggle, shareOf } = useAudioPlayback()
  return (
    <div className={styles.panel}>
      <LibraryFrame
        library={library}
        skeleton={
          <div className={styles.grid} aria-busy>
            {repeat(CARDS, index => (
              <Skeleton key={index} shape="picture" height={64} />
            ))}
          </div>
        }
      >
        {sounds => (
          <div className={styles.grid}>
            {sounds.map(sound => {
              // A press on the tick of a chosen sound does nothing, so a sound can't be taken back
              // here, only replaced by another.
              const isChosen = selectAudioIds.includes(sound.id)
              // Turns the icon to pause and marks the button as pressed. It has nothing to do with
              // being chosen: a card can be either, both or neither.
              const isPlaying = sound.id === playingId
              return (
                <article key={sound.id} className={classNames(styles.card, isChosen && styles.chosen)}>
                  <button
                    type="button"
                    aria-pressed={isPlaying}
                    className={styles.play}
                    onClick={() => toggle(sound)}
                  >
                    <span className={styles.disc}>
                      <svg viewBox="0 0 40 40" className={styles.ring} aria-hidden>
                        <circle
                          cx="20"
                          cy="20"
                          r="19"
                          strokeDasharray={RING}
                          strokeDashoffset={RING * (1 - shareOf(sound.id))}
                        />
                      </svg>
                      <SvgIcon icon={isPlaying ? 'base-pause' : 'base-play'} size={18} />
                    </span>
                    <span className={styles.name}>
                      <bdi>{sound.name}</bdi>
                    </span>
                  </button>
                  <BuildIconButton
                    icon="base-check"
                    aria-label={`${i18n.get(isChosen ? 'FormV2_Style_Selected' : 'FormV2_Style_Select')}: ${sound.name}`}
                    aria-pressed={isChosen}
                    className={styles.tick}
                    onClick={() => isChosen || onAudioSelect(sound)}
                  />
                </article>
              )
            })}
          </div>
        )}
      </LibraryFrame>
    </div>
  )
}
