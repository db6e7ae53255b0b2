/*
 * A link that opens a hover card with a sample picture and a list of tips. The use prop picks the
 * entry of GUIDES, and the card is built from it by a function.
 */
import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import styles from './ExampleLink.module.css'
import dancer from './pictures/motion-dancer.webp'
import portrait from './pictures/portrait.webp'

/**
 * The keys are also the values that the use prop allows, so a new guide here can be asked for
 * without changing a type.
 */
const GUIDES = {
  video: {
    picture: portrait,
    // A function, so that the texts are looked up when the card is drawn and not when the module
    // loads. ReactNode fits both plain texts and those from getHtml.
    tips: (): ReactNode[] => [
      i18n.get('Build_BuildPage_Faceexample1'),
      i18n.getHtml('Build_BuildPage_Faceexample2'),
      i18n.getHtml('Build_BuildPage_Faceexample3'),
    ],
  },
  animate: {
    picture: dancer,
    tips: (): ReactNode[] => [
      i18n.get('Form_MotionImitation_Entrance_Tips1'),
      i18n.getHtml('Form_MotionImitation_Entrance_Tips2'),
    ],
  },
}

/** Shows what kind of film works. */
export function ExampleLink({ use }: { use: keyof typeof GUIDES }) {
  // One title serves as the link's text, the card's label and its heading.
  const { picture, tips } = GUIDES[use]
  const title = i18n.get('Build_BuildPage_Example')
  return (
    <HoverCard
      isOnlyTrigger
      label={title}
      position="right"
      card={() => (
        <div className={styles.guide}>
          <img src={picture} alt="" className={styles.picture} />
          <div>
            <h3 className={styles.title}>{title}</h3>
            <ul className={styles.tips}>
              {tips().map((tip, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: they never change.
                <li key={index}>
                  <SvgIcon icon="base-success" size={14} />
                  <span>{tip}</span>
                </li>
              ))}
            </ul>
          </div>
        </div>
      )}
    >
      <button type="button" className={styles.link}>
        {title}
      </button>
    </HoverCard>
  )
}
