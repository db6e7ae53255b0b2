/*
 * Lets the creator pick a film and cut a stretch out of it. The uploader reports the film's length
 * once its metadata has loaded, and only then do the timeline and the length chips appear.
 * Dragging goes through move, which keeps the range locally and seeks the film; a finished drag or
 * a chip goes through choose, which writes the range to the item in milliseconds. Playback is held
 * inside whichever of the two ranges is current.
 */
import { useRef, useState } from 'react'
import { changeItem, removeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { Chip } from '#/ui-kit/controls/Chip'
import { TextInput } from '#/ui-kit/controls/TextInput'
import type { ChangeItems, ItemFiles } from '../ItemProps'
import { ClipTimeline } from './ClipTimeline'
import { type ClipRange, resizeClip } from './clipRange'
import { ExampleLink } from './ExampleLink'
import { FilmCard } from './FilmCard'
import { FilmUploader, filmAddress } from './FilmUploader'
import styles from './MotionImitationEditor.module.css'

/**
 * In seconds. Only lengths below the film's own are offered: a film of 20 seconds gets 5, 10 and
 * 15, and the last chip stands for the whole.
 */
const LENGTHS = [5, 10, 15, 20, 25]

interface MotionImitationEditorProps {
  item: FormItemOf<'animate'>
  onChange: ChangeItems
  files: ItemFiles
}

/** People's pictures move as somebody does in the creator's film, or in a stretch of it. */
export function MotionImitationEditor({ item, onChange, files }: MotionImitationEditorProps) {
  const filmRef = useRef<HTMLVideoElement>(null)
  const [duration, setDuration] = useState(0)
  // Set only during a drag, where it takes precedence over the stored clip, so the items don't
  // change with every movement.
  const [moved, setMoved] = useState<ClipRange>()
  const { id, prompt, clip: stored } = item
  const src = filmAddress(item)
  // Without a stored clip this is the whole film. A stored start of 4000 and duration of 8000 give
  // 4 to 12 seconds; in a film of 10 seconds the end is cut to 10.
  const clip = moved ?? {
    start: (stored?.startMs ?? 0) / 1000,
    end: stored ? Math.min((stored.startMs + stored.durationMs) / 1000, duration) : duration,
  }

  // Compares with a tolerance, because a dragged or rounded range seldom has exactly the length of
  // a chip: 4.97 seconds still selects 5.
  const isAbout = (length: number) => Math.abs(clip.end - clip.start - length) < 0.05

  /** The film shows what is chosen. */
  function move(range: ClipRange) {
    setMoved(range)
    if (filmRef.current) filmRef.current.currentTime = range.start
  }

  function choose(range: ClipRange) {
    // From here the stored clip is shown again, even if the range turns out to be unchanged below.
    setMoved(undefined)
    const startMs = Math.round(range.start * 1000)
    const durationMs = Math.round((range.end - range.start) * 1000)
    // Compared after rounding, so a drag that ends where it began neither marks the clip as dirty
    // nor starts the film.
    if (startMs === stored?.startMs && durationMs === stored.durationMs) return
    onChange(items => changeItem(items, { id, clip: { ...stored, startMs, durationMs, isDirty: true } }))
    // A browser may refuse or interrupt playback; the choice stands regardless, so the rejection
    // is swallowed.
    void filmRef.current?.play().catch(() => {})
  }

  function stayInClip(film: HTMLVideoElement) {
    // Jumps back to the start at the end of the clip, which makes the stretch loop.
    if (film.currentTime < clip.start || film.currentTime >= clip.end) film.currentTime = clip.start
  }

  return (
    <FilmCard
      title={i18n.get('Form_MotionImitation_Entrance')}
      isLock={item.isLock}
      tools={<ExampleLink use="animate" />}
      onDelete={() => onChange(items => removeItem(items, id))}
    >
      <FilmUploader
        ref={filmRef}
        item={item}
        files={files}
        onLoadedMetadata={film => setDuration(film.duration)}
        onTimeUpdate={stayInClip}
      >
        {src && duration > 0 && (
          <>
            <ClipTimeline src={src} duration={duration} clip={clip} onMove={move} onChange={choose} />
            <div className={styles.lengths}>
              <span>{i18n.get('Form_MotionImitation_ClipSelect_Duration')}</span>
              {LENGTHS.filter(length => length < duration).map(length => (
                <Chip
                  key={length}
                  className={styles.length}
                  selected={isAbout(length)}
                  onClick={() => choose(resizeClip(clip, length, duration))}
                >
                  {length}
                  {i18n.get('Unit_S')}
                </Chip>
              ))}
              <Chip
                className={styles.length}
                selected={isAbout(duration)}
                onClick={() => choose({ start: 0, end: duration })}
              >
                {i18n.get('Form_Motionlimiation_ClipSelect_All')}
              </Chip>
            </div>
          </>
        )}
      </FilmUploader>
      <TextInput
        size="small"
        value={prompt}
        aria-label={`${i18n.get('Form_MotionImitation_Entrance')}: ${i18n.get('MotionImitation_Prompt')}`}
        placeholder={i18n.get('MotionImitation_Prompt')}
        className={styles.words}
        onChange={event => {
          const { value } = event.target
          onChange(items => changeItem(items, { id, prompt: value }))
        }}
      />
    </FilmCard>
  )
}
