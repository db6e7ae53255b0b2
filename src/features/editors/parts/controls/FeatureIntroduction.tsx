/*
 * Shows picture and text of one kind at a time, with two buttons that go round in a circle. It
 * needs at least one kind, and each needs an entry in `INTRODUCTIONS`.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { BuildIconButton } from '../BuildIconButton'
import { INTRODUCTIONS, pictureOfKind } from './controlKinds'
import styles from './FeatureIntroduction.module.css'

/** Explains one kind after the other. */
export function FeatureIntroduction({ kinds }: { kinds: string[] }) {
  const [index, setIndex] = useState(0)
  const kind = kinds[index]
  // Adding the length keeps the sum from going negative, as `%` would keep the minus sign. With
  // three kinds, back from 0 gives (0 - 1 + 3) % 3 = 2, and on from 2 gives 6 % 3 = 0.
  const turn = (step: number) => setIndex((index + step + kinds.length) % kinds.length)
  return (
    <section className={styles.slide}>
      <div key={kind} className={styles.content} aria-live="polite">
        <img src={pictureOfKind(kind, [])} alt="" className={styles.picture} />
        <p className={styles.words}>{i18n.getHtml(INTRODUCTIONS[kind])}</p>
      </div>
      <BuildIconButton
        icon="base-arrowLeft"
        aria-label={i18n.get('Imagedetail_Previous_Tip')}
        onClick={() => turn(-1)}
      />
      <BuildIconButton
        icon="base-arrowRight"
        aria-label={i18n.get('Imagedetail_Toggle_Tip')}
        onClick={() => turn(1)}
      />
    </section>
  )
}
