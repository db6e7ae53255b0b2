import type { CSSProperties } from 'react'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import photo from './pictures/input-duke.webp'
import result from './pictures/made-roy12-1.webp'
import styles from './ReasonScenes.module.css'
import { SAMPLES } from './samples'

const { bouquet, village, hat, bicycle, frog, courtyard, lighthouse, terrier, ferry, fox, taxi, portrait } =
  SAMPLES

/** Where each one flies from the middle, its size there and at the start, and the two heights between which it floats. */
const FLOATING = [
  { src: fox, x: 79, y: 37, size: 42, from: 21, up: 10, down: -15 },
  { src: bicycle, x: -122, y: 47, size: 42, from: 21, up: 32, down: -5 },
  { src: portrait, x: -104, y: -40, size: 58, from: 21, up: 30, down: -28 },
  { src: lighthouse, x: -51, y: -46, size: 42, from: 21, up: 18, down: -21 },
  { src: frog, x: 55, y: -42, size: 58, from: 21, up: 29, down: -15 },
  { src: terrier, x: 1, y: 24, size: 84, from: 58, up: 20, down: -25 },
]

export function FloatingApps() {
  return FLOATING.map(({ src, x, y, size, from, up, down }) => (
    <span
      key={src}
      className={styles.flying}
      style={
        {
          '--x': `${x}px`,
          '--y': `${y}px`,
          '--size': `${size}px`,
          '--from': from / size,
          '--up': `${up / 2}px`,
          '--down': `${down / 2}px`,
        } as CSSProperties
      }
    >
      <img src={src} alt="" loading="lazy" decoding="async" />
    </span>
  ))
}

const COLUMNS = [
  [ferry, hat, bouquet, taxi, frog, courtyard],
  [portrait, village, fox, lighthouse, bicycle, terrier],
  [taxi, courtyard, frog, ferry, hat, bouquet],
]

/** Columns without an end: each stands there twice and starts again after one length. */
export function SharedPictures() {
  return (
    <div className={styles.columns}>
      {COLUMNS.map(column => (
        <div key={column[0]} className={styles.column}>
          {[...column, ...column].map((src, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a picture is known by its place.
            <img key={index} src={src} alt="" loading="lazy" decoding="async" />
          ))}
        </div>
      ))}
    </div>
  )
}

const SIZES: IconName[] = ['size-1by1', 'size-3by4', 'size-16by9']

/** What a form asks for: a photo, words, a style, a size. */
export function FormPieces() {
  return (
    <div className={styles.pieces}>
      <div className={styles.piece} style={{ '--aside': '-30px' } as CSSProperties}>
        <img src={photo} alt="" loading="lazy" decoding="async" />
        <SvgIcon icon="base-image" size={20} />
      </div>
      <div className={styles.piece} style={{ '--aside': '-60px' } as CSSProperties}>
        <SvgIcon icon="base-edit" size={20} />
        <i />
        <i style={{ width: 44 }} />
      </div>
      <div className={styles.piece}>
        {[portrait, bouquet, taxi].map(src => (
          <img key={src} src={src} alt="" loading="lazy" decoding="async" />
        ))}
      </div>
      <div className={styles.piece}>
        {SIZES.map(icon => (
          <SvgIcon key={icon} icon={icon} size={20} />
        ))}
      </div>
    </div>
  )
}

const STEPS: IconName[] = ['base-image', 'base-edit', 'base-enhance']

/** Several steps in a row, and what comes out at their end. */
export function StepsInOne() {
  return (
    <div className={styles.steps}>
      {STEPS.map(icon => (
        <span key={icon} className={styles.step}>
          <SvgIcon icon={icon} size={22} />
        </span>
      ))}
      <img src={result} alt="" loading="lazy" decoding="async" />
    </div>
  )
}
