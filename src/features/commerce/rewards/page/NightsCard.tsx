/*
 * Shows the nights of the current check-in cycle as tiles, with one line of encouragement below.
 * Everything comes from the log in the reward store; as long as its cycle is empty, a skeleton
 * holds the place of the tiles and the line stays blank.
 */
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import star from '#brand/Daily_Check_Little_start.svg?url&no-inline'
import { NightTiles } from '../NightTiles'
import cards from './cards.module.css'

const VALID_HOURS = 16
/**
 * At exactly 7 days in a row the text for the finished week appears. With 6, the line still tells
 * the days done, the days to go and the reward.
 */
const FULL_MOON = 7

/** How the week of check-ins stands, and what its full moon brings. */
export function NightsCard() {
  const log = useRewardStore(state => state.log)
  const { continuousDays, remainingDaysToFreeTrailMember, cycleInfos } = log
  // The last entry does two jobs: its absence means there is nothing to show yet, and its count is
  // the reward named in the line.
  const last = cycleInfos.at(-1)
  return (
    <section className={cards.card}>
      <header className={cards.head}>
        <h2>{i18n.get('CreditPlan_Dailycheckin_Text')}</h2>
        <span>{i18n.get('CreditPlan_Validfor24h_Text', { number: VALID_HOURS })}</span>
      </header>
      {last ? <NightTiles log={log} /> : <Skeleton shape="picture" height={68} />}
      <p className={cards.incentive}>
        <img src={star} alt="" />
        {last && (
          <span>
            {continuousDays === FULL_MOON
              ? i18n.get('Checkin_Continuouscheck_Last_Credits_Text')
              : i18n.getHtml('Checkin_Continuouscheck-inincentives_Credits_Text', {
                  x: continuousDays,
                  y: remainingDaysToFreeTrailMember,
                  reward: last.count,
                })}
          </span>
        )}
      </p>
    </section>
  )
}
