/*
 * Lays out a run's inputs as a list of titles and values, where the kind of input and the presence
 * of a still image decide how each value is drawn. A tap on a thumbnail measures it on the page
 * and opens a full-screen viewer on the popup stack with that rectangle.
 */
import type { MouseEvent } from 'react'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import type { RunInput } from '#/domain/runs/model/runInputs'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { TouchVideoPlayer } from '#/ui-kit/media/TouchVideoPlayer'
import styles from './ResultInputs.module.css'

const RADIUS_PX = 12
const ICON_PX = 24

/** What a run was given. Pictures and videos open on the full screen. */
export function ResultInputs({ inputs }: { inputs: RunInput[] }) {
  return (
    <dl className={styles.inputs}>
      {inputs.map(input => (
        <div key={input.key}>
          {input.title && (
            <dt className={styles.title}>
              <bdi>{input.title}</bdi>
            </dt>
          )}
          <dd>
            <Input input={input} />
          </dd>
        </div>
      ))}
    </dl>
  )
}

function Input({ input }: { input: RunInput }) {
  const { compType, image, videoSrc, text, title } = input
  // Text must be dealt with first: without an image it would fall through to the video player
  // below.
  if (compType === 'text') return <p className={styles.text}>{text && toReadableAnswer(text)}</p>
  if (!image) return <TouchVideoPlayer src={videoSrc} />

  const isVideo = compType === 'video'
  return (
    <button
      type="button"
      className={styles.thumbnail}
      onClick={event => (isVideo ? openVideo(event, videoSrc, image) : openPicture(event, image))}
    >
      <img src={image} alt={title ?? ''} loading="lazy" />
      {isVideo && <SvgIcon icon="base-play" size={ICON_PX} className={styles.play} />}
    </button>
  )
}

/**
 * currentTarget is the button with the handler, not the img or icon that was hit, so the whole
 * thumbnail is measured.
 */
function openPicture({ currentTarget }: MouseEvent<HTMLElement>, src: string) {
  // Cuts off the query, so 'a.jpg?w=200' becomes 'a.jpg'. An address without one stays the same.
  const hiResSrc = src.split('?')[0]
  openStack(PopupId.ImageViewer, { src, hiResSrc, ...describeThumbnail(currentTarget) })
}

function openVideo({ currentTarget }: MouseEvent<HTMLElement>, src = '', coverSrc = '') {
  openStack(PopupId.VideoViewer, { src, coverSrc, ...describeThumbnail(currentTarget) })
}

/** The viewer's picture comes from its thumbnail and goes back there. */
function describeThumbnail(thumbnail: HTMLElement) {
  // Measured at the tap, since the rectangle is relative to the window and changes with scrolling.
  const { x, y, width, height } = thumbnail.getBoundingClientRect()
  return {
    pos: { x, y, width, height, radius: RADIUS_PX },
    objectFit: 'cover' as const,
    hiddenControl: thumbnail,
  }
}
