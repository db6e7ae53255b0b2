/*
 * Renders one card per entry of REASONS: a scene, a heading, a text and a button that is the same
 * on each card. The scenes are elements from ReasonScenes, wrapped in Scene, which marks its box
 * while it is in view. Clicks go up to the caller through onKeys.
 */
import type { ReactNode } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { useInView } from '#/ui-kit/hooks/useInView'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { FloatingApps, FormPieces, SharedPictures, StepsInOne } from './ReasonScenes'
import styles from './Reasons.module.css'
import { Section } from './Section'

/**
 * The elements are created once, with the module, and can be reused on each render because they
 * take no props. A title is also React's key for its card.
 */
const REASONS: { title: TextKey; text: TextKey; scene: ReactNode }[] = [
  {
    title: 'Commercial_PlanB_Key_Features_Theme_Description',
    text: 'Commercial_PlanB_Key_Features_Theme_Des_Description',
    scene: <FloatingApps />,
  },
  {
    title: 'Commercial_PlanB_Key_Features_Community_Description',
    text: 'Commercial_PlanB_Key_Features_Community_Des_Description',
    scene: <SharedPictures />,
  },
  {
    title: 'Commercial_PlanB_Key_Features_Capability_Description',
    text: 'Commercial_PlanB_Key_Features_Capability_Des_Description',
    scene: <FormPieces />,
  },
  {
    title: 'Commercial_PlanB_Key_Features_Workflow_Description',
    text: 'Commercial_PlanB_Key_Features_Workflow_Des_Description',
    scene: <StepsInOne />,
  },
]

interface ReasonsProps {
  /**
   * Only adds the tracking class to the buttons of guests; it doesn't change what a click does.
   */
  isLogin: boolean
  /**
   * Called for guests and members alike, so the caller has to deal with both.
   */
  onKeys: () => void
}

/** Why one would build with the API. */
export function Reasons({ isLogin, onKeys }: ReasonsProps) {
  return (
    <Section
      title={i18n.get('Commercial_PlanB_Key_Features_Title_Description')}
      text={i18n.get('Commercial_PlanB_Key_Features_Des_Description')}
    >
      <div className={styles.reasons}>
        {REASONS.map(({ title, text, scene }) => (
          <article key={title} className={styles.reason}>
            <Scene>{scene}</Scene>
            <h3 className={styles.title}>{i18n.get(title)}</h3>
            <p className={styles.text}>{i18n.get(text)}</p>
            <button
              type="button"
              className={classNames(styles.link, !isLogin && TrackClickClass.API_PAGE_LOGIN)}
              onClick={onKeys}
            >
              {i18n.get('Commercial_PlanB_Hero_CTA_API_Keys_Button')}
              <SvgIcon icon="base-arrowRight" size={16} />
            </button>
          </article>
        ))}
      </div>
    </Section>
  )
}

/** Moves only while one can see it. */
function Scene({ children }: { children: ReactNode }) {
  // While the scene is out of view the value becomes undefined, not false: React would write false
  // out as data-seen="false", and a selector for [data-seen] would still match that.
  const [ref, isSeen] = useInView({ threshold: 0.6 })
  return (
    <div ref={ref} className={styles.scene} data-seen={isSeen || undefined} aria-hidden>
      {children}
    </div>
  )
}
