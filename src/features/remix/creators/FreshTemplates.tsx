/*
 * Shows a wall of apps that a creator can start from, with a button that asks for others. useReply
 * holds the request and its state; the same object goes to TemplateWall, which draws the cards,
 * the placeholders or the failure, and its reload serves both the button here and the retry there.
 * After a failure the button is left out, and the wall's own retry takes its place.
 */
import { useRef, useState } from 'react'
import { useReply } from '#/foundation/api/useReply'
import { UserScene, userSceneApi } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Button } from '#/ui-kit/controls/Button'
import styles from './FreshTemplates.module.css'
import { TemplateWall } from './TemplateWall'

const PAGE_SIZE = 12
const RECOMMENDED = 'BIGDATA'
/** The same movement under two names: a change of the name begins it anew. */
const TURNING = [styles.turning, styles.turningAgain]

/** Apps to begin with; others come at a touch. */
export function FreshTemplates() {
  const sectionRef = useRef<HTMLElement>(null)
  const titleRef = useRef<HTMLHeadingElement>(null)
  // Counts the refreshes to choose the icon's class: none at 0, so nothing moves at first, then
  // TURNING[1], TURNING[0] and so on by turns.
  const [turns, setTurns] = useState(0)
  const templates = useReply('templates for creators', () =>
    userSceneApi.getUserSceneList({
      scene: UserScene.CREATOR,
      pageSize: PAGE_SIZE,
      ruleType: RECOMMENDED,
      lastDataSourceCode: RECOMMENDED,
    }),
  )

  function refresh() {
    setTurns(turns + 1)
    templates.reload()
    // Where the new ones begin, for readers and keys, too.
    titleRef.current?.focus({ preventScroll: true })
    // The focus was moved without scrolling, so that this is the one movement to be seen.
    sectionRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'start' })
  }

  return (
    <section ref={sectionRef} className={styles.section}>
      <h2 ref={titleRef} tabIndex={-1} className={styles.title}>
        {i18n.get('Creator_Center_Template')}
      </h2>
      <TemplateWall templates={templates} origin="creator_center" isTall />
      {!templates.isFailed && (
        <Button
          type="ghost"
          icon="base-change"
          iconConfig={{ className: turns > 0 ? TURNING[turns % 2] : undefined }}
          className={styles.refresh}
          onClick={refresh}
        >
          {i18n.get('Creator_Data_Refresh')}
        </Button>
      )}
    </section>
  )
}
