/*
 * Draws a film as a strip of frames and lets a stretch of it be moved or trimmed, by pointer or by
 * keys. A pull runs through hold, pull and letGo, which share the grip ref; moveClip works out
 * each new range. The range itself belongs to the parent: onMove reports it during a pull, and the
 * parent has to pass it back as clip, because letGo hands the clip of the latest render to
 * onChange.
 */
import { type KeyboardEvent, type PointerEvent, useEffect, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './ClipTimeline.module.css'
import { type ClipRange, moveClip } from './clipRange'
import { getFilmFrames } from './filmFrames'

const KEY_SECONDS = 0.5

interface ClipTimelineProps {
  src: string
  /** Of the whole film, in seconds. */
  duration: number
  clip: ClipRange
  /** While it is moved. */
  onMove: (clip: ClipRange) => void
  onChange: (clip: ClipRange) => void
}

/**
 * The two ends trim the stretch; 'all' is the frame itself, which is pulled as a whole.
 */
type Part = 'start' | 'end' | 'all'

/** A film from end to end. The frame over it is pulled to the stretch that counts. */
export function ClipTimeline({ src, duration, clip, onMove, onChange }: ClipTimelineProps) {
  const stripRef = useRef<HTMLDivElement>(null)
  // What was gripped, where the pointer was and what the clip was then. Undefined while nothing is
  // held. A ref is enough, since nothing drawn depends on it.
  const grip = useRef<{ part: Part; x: number; clip: ClipRange }>(undefined)
  const [frames, setFrames] = useState<string[]>([])

  useEffect(() => {
    // Frames that arrive after src has changed or the timeline has gone are dropped, so a slow
    // film can't overwrite a later one.
    let isCurrent = true
    void getFilmFrames(src).then(drawn => isCurrent && setFrames(drawn))
    return () => {
      isCurrent = false
    }
  }, [src])

  function hold(event: PointerEvent, part: Part) {
    // The handles lie inside the frame, which listens too. Without this, pressing a handle would
    // go on to grip 'all'.
    event.stopPropagation()
    // Keeps the moves coming when the pointer leaves the element. From a handle they still bubble
    // up to the frame, which has the move and release listeners.
    event.currentTarget.setPointerCapture(event.pointerId)
    grip.current = { part, x: event.clientX, clip }
  }

  function pull({ clientX }: PointerEvent) {
    const width = stripRef.current?.offsetWidth
    if (!grip.current || !width) return
    const { part, x, clip: before } = grip.current
    // Counted from the clip at the grip, not from the last move, so steps don't add up. On a strip
    // 400 px wide with a film of 20 s, 40 px to the right is 40 / 400 * 20 = 2 s.
    onMove(moveClip(before, part, ((clientX - x) / width) * duration, duration))
  }

  function letGo() {
    if (grip.current) onChange(clip)
    grip.current = undefined
  }

  function moveByKey(event: KeyboardEvent, part: Part) {
    // Other keys give undefined and keep their usual effect. A key press has no moving phase, so
    // it goes straight to onChange.
    const step = { ArrowLeft: -KEY_SECONDS, ArrowRight: KEY_SECONDS }[event.key]
    if (!step) return
    event.preventDefault()
    event.stopPropagation()
    onChange(moveClip(clip, part, step, duration))
  }

  const handle = (part: 'start' | 'end') => (
    <span
      role="slider"
      tabIndex={0}
      aria-label={i18n.get(part === 'start' ? 'Video_TrimStart_Label' : 'Video_TrimEnd_Label')}
      aria-valuemin={0}
      aria-valuemax={Math.round(duration)}
      aria-valuenow={Math.round(clip[part] * 10) / 10}
      className={styles[part]}
      onPointerDown={event => hold(event, part)}
      onKeyDown={event => moveByKey(event, part)}
    />
  )
  // For a film of 20 s and a clip from 5 to 15, left is 25% and right, taken from the 5 s after
  // the clip, is 25% too.
  const percent = (seconds: number) => `${(seconds / duration) * 100}%`
  return (
    // Time runs as films do, in every language.
    <div ref={stripRef} dir="ltr" className={styles.strip}>
      <div className={styles.frames} aria-hidden>
        {frames.map((frame, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a film has its frames in one order.
          <img key={index} src={frame} alt="" draggable={false} />
        ))}
      </div>
      <div
        className={styles.clip}
        style={{ left: percent(clip.start), right: percent(duration - clip.end) }}
        onPointerDown={event => hold(event, 'all')}
        onPointerMove={pull}
        onPointerUp={letGo}
        onPointerCancel={letGo}
      >
        <bdi className={styles.length}>
          {Math.round((clip.end - clip.start) * 10) / 10}
          {i18n.get('Unit_S')}
        </bdi>
        {handle('start')}
        {handle('end')}
      </div>
    </div>
  )
}
