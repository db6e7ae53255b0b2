/*
 * Shows the tools from studioTools and starts the one that is tapped. Both lists are first cut
 * down to tools whose screen is built, then further for a restricted user. Every button ends in
 * openTool, which gives divertRun the first say, then tracks and starts the tool.
 */
import { useStore } from 'zustand'
import { useIsOtherUser } from '#/account/greenContentRules'
import { useCreditsStore } from '#/account/useCreditsStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { CornerMark } from '#/domain/apps/cards/CornerMark'
import { divertRun } from '#/domain/install/isAppOffered'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { i18n } from '#/foundation/i18n/i18n'
import { isScreenBuilt } from '#/navigation/screens'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { retryOnline } from '#/ui-kit/media/retryOnline'
import { startTool } from '../tools/startTool'
import film from './pictures/capybara-spa.webp'
import faceB from './pictures/face-joe.webp'
import faceA from './pictures/face-mira.webp'
import { LARGE_TOOLS, PAID_TOOLS, type ShownTool, TOOLS } from './studioTools'
import styles from './ToolSection.module.css'

const ICON_PX = 28
const MARK_PX = 12

/**
 * A diverted tap is not tracked as a use of the tool, since divertRun is asked before the tracker.
 */
function openTool(tool: StudioTool): void {
  if (divertRun()) return
  tracker.action.function_click({ ability_name: tool })
  startTool(tool)
}

const isThere = ({ screen }: ShownTool) => isScreenBuilt(screen)

/** The studio's tools: two large ones for films, the others in a grid. */
export function ToolSection() {
  const isRestricted = useIsOtherUser()
  // A restricted user gets no large tools, and an empty list leaves out the whole `ul`.
  const large = isRestricted ? [] : LARGE_TOOLS.filter(isThere)
  // For a restricted user the custom face swap goes as well, and a "stay tuned" tile, which is no
  // button, is added at the end of the grid.
  const tools = TOOLS.filter(isThere).filter(
    ({ tool }) => !isRestricted || tool !== StudioTool.CustomFaceSwap,
  )
  return (
    <section aria-label={i18n.get('Tab_Studio_Action')}>
      {large.length > 0 && (
        <ul className={styles.large}>
          {large.map(shown => (
            <LargeTool key={shown.tool} shown={shown} />
          ))}
        </ul>
      )}
      <ul className={styles.tools}>
        {tools.map(shown => (
          <SmallTool key={shown.tool} shown={shown} />
        ))}
        {isRestricted && (
          <li className={styles.soon}>
            <span className={styles.icon}>
              <SvgIcon icon="base-enhance" size={ICON_PX} />
            </span>
            {i18n.get('Studio_StayTuned_Title')}
          </li>
        )}
      </ul>
    </section>
  )
}

function LargeTool({ shown: { tool, title, icon } }: { shown: ShownTool }) {
  // Everything that is not the face swap takes the film look, so a third large tool would show the
  // film still too.
  const isSwap = tool === StudioTool.FaceSwap
  return (
    <li className={styles.largeItem}>
      <button type="button" className={isSwap ? styles.swap : styles.film} onClick={() => openTool(tool)}>
        <SvgIcon icon={icon} size={ICON_PX} />
        {i18n.get(title)}
        {isSwap ? (
          <span className={styles.faces}>
            <img src={faceA} alt="" onError={retryOnline} />
            <img src={faceB} alt="" onError={retryOnline} />
          </span>
        ) : (
          <img src={film} alt="" className={styles.still} onError={retryOnline} />
        )}
      </button>
    </li>
  )
}

function SmallTool({ shown: { tool, title, icon } }: { shown: ShownTool }) {
  const isTested = useStore(commercialStore, state => state.atomicPaymentTest)
  // isKnown comes first, so the plan is not asked about before the credits are known, and no tool
  // is marked as paid until then.
  const needsPlan = useCreditsStore(state => state.isKnown && state.checkAtomicPaymentTest())
  // All three must hold. The mark only informs: a tap goes to openTool either way. CutOutPro is in
  // PAID_TOOLS, so it wears the member mark when this is true and the "Hot" mark when it is false,
  // never both.
  const isPaid = isTested && needsPlan && PAID_TOOLS.includes(tool)
  return (
    <li>
      <button type="button" className={styles.tool} onClick={() => openTool(tool)}>
        <span className={styles.icon}>
          <SvgIcon icon={icon} size={ICON_PX} />
          {isPaid && (
            <span className={styles.plan}>
              <SvgIcon icon="base-member-fill" size={MARK_PX} aria-label="VIP" />
            </span>
          )}
          {!isPaid && tool === StudioTool.CutOutPro && (
            <span className={styles.mark}>
              <CornerMark source="Hot" />
            </span>
          )}
        </span>
        {i18n.get(title)}
      </button>
    </li>
  )
}
