/*
 * Lets somebody listen to sounds, sorted under labels, and choose one for a film. The list store
 * comes from the opener and outlives the popup, while the choice is kept here and reported through
 * onChange with each press. Changing the choice swaps the audio element, and an effect then starts
 * the new one. There is no confirm step: what was pressed last already counts when the popup
 * closes.
 */
import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import type { SoundList } from '#/domain/apps/lists/createSoundList'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { Chip } from '#/ui-kit/controls/Chip'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { MarqueeText } from '#/ui-kit/feedback/MarqueeText'
import { SoundPickerSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SoundPicker.module.css'

/**
 * Widest the moving name of the chosen card may get; names on the other cards are plain text.
 */
const NAME_PX = 230

export interface SoundPickerProps {
  list: SoundList
  sound?: AudioTemplate
  onChange: (sound: AudioTemplate | undefined) => void
}

/** Music for a film: a press plays and chooses it, another one leaves the film silent. */
export function SoundPicker({ list, sound, onChange }: SoundPickerProps) {
  const { labels, activeId, lists, open, loadMore } = useStore(list)
  // The sound prop is the value from the moment the popup was opened, so it serves as the start
  // and later presses are followed here.
  const [chosen, setChosen] = useState(sound)
  const playerRef = useRef<HTMLAudioElement>(null)
  const listRef = useRef<HTMLDivElement>(null)

  // Runs once, on opening, to bring the chosen card into view. It finds the card by its
  // aria-pressed attribute, and does nothing if that sound is not among the cards drawn so far.
  useEffect(() => {
    listRef.current?.querySelector('[aria-pressed="true"]')?.scrollIntoView({ block: 'nearest' })
  }, [])
  // The audio element is keyed by the sound's id, so by the time this runs the ref holds a fresh
  // element with the new source. It also runs on opening, so a sound chosen earlier plays right
  // away. A refused play() is logged and the choice stands.
  useEffect(() => {
    if (!chosen) return
    playerRef.current?.play().catch(error => {
      logger.error(LogCategory.RESULT, `"${chosen.name}" does not play`, error)
    })
  }, [chosen])

  function choose(pressed: AudioTemplate) {
    // Pressing the chosen sound again clears it: with sound A chosen, A gives undefined and B
    // gives B. Undefined takes the audio element out of the page, which ends the music.
    const next = pressed.id === chosen?.id ? undefined : pressed
    setChosen(next)
    onChange(next)
  }

  return (
    <section className={styles.sheet} data-tone="night">
      <h2 className={styles.title}>{i18n.get('Sound_Header_Title')}</h2>
      {labels.length > 0 && (
        <div className={styles.labels}>
          {labels.map(({ id, name }) => (
            <Chip key={id} selected={id === activeId} onClick={() => open(id)}>
              {name}
            </Chip>
          ))}
        </div>
      )}
      <div ref={listRef} className={styles.list}>
        <PagedItems
          list={lists[activeId]}
          loadMore={() => void loadMore(activeId)}
          skeleton={<SoundPickerSkeleton />}
          empty={<ErrorView type={ErrorViewType.SOUNDPICK_EMPTY} />}
        >
          {items =>
            items.map(item => (
              <SoundCard key={item.id} sound={item} isChosen={item.id === chosen?.id} onPress={choose} />
            ))
          }
        </PagedItems>
      </div>
      {chosen && (
        // biome-ignore lint/a11y/useMediaCaption: music without words.
        <audio key={chosen.id} ref={playerRef} src={joinStaticBase(chosen.filePath)} loop />
      )}
    </section>
  )
}

interface SoundCardProps {
  sound: AudioTemplate
  isChosen: boolean
  onPress: (sound: AudioTemplate) => void
}

/**
 * A card holds no state of its own. The aria-pressed value is also what the picker searches for
 * when it scrolls on opening, so the two must change together.
 */
function SoundCard({ sound, isChosen, onPress }: SoundCardProps) {
  return (
    <button type="button" aria-pressed={isChosen} className={styles.card} onClick={() => onPress(sound)}>
      <span className={styles.disc}>
        {isChosen ? (
          <span className={styles.bars} aria-hidden>
            <i />
            <i />
            <i />
            <i />
          </span>
        ) : (
          <SvgIcon icon="base-music" size={16} />
        )}
      </span>
      {isChosen ? (
        <MarqueeText text={sound.name} maxWidth={NAME_PX} className={styles.name} />
      ) : (
        <span className={styles.name}>{sound.name}</span>
      )}
      {isChosen && <SvgIcon icon="base-checkMark" size={20} />}
    </button>
  )
}
