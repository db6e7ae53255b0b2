/*
 * Lays out the contest page on a cover with scrolling paper and ends it with the button for
 * sending in apps. One scroll object links the parts: CoverPage receives it, and the countdown in
 * the header reads isScrolled from it to choose its form. The sections fetch or read their own
 * data, so the page passes them nothing.
 */
import { requireLogin } from '#/account/requireLogin'
import { tracker } from '#/analytics/tracker'
import { CreatorEventCountdown } from '#/domain/apps/contest/CreatorEventCountdown'
import { useContestCover } from '#/domain/apps/contest/useContestCover'
import { useSubmissionTime } from '#/domain/apps/contest/useSubmissionTime'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { loadPage } from '#/navigation/history/historySync'
import { openStack } from '#/navigation/popupStack'
import { CoverPage } from '#/phone-kit/CoverPage'
import { usePaperScroll } from '#/phone-kit/usePaperScroll'
import { Button } from '#/ui-kit/controls/Button'
import { ContestGuide } from './ContestGuide'
import { ContestPrizes } from './ContestPrizes'
import { ContestResult } from './ContestResult'
import { ContestTemplates } from './ContestTemplates'
import styles from './CreatorActivity.module.css'

/** The contest of those who remix apps: what can be won, what to start from, and how it ended. */
export function CreatorActivity() {
  const cover = useContestCover()
  // Must be the same object for CoverPage and the countdown, or the header would not follow the
  // paper.
  const scroll = usePaperScroll()

  function leave() {
    // Reported before the page changes.
    tracker.action.leavea_ctivity_banner({})
    void loadPage('/')
  }

  return (
    <CoverPage
      scroll={scroll}
      cover={<img src={cover} alt="" />}
      coverClassName={styles.cover}
      onBack={leave}
      end={<CreatorEventCountdown type={scroll.isScrolled ? 'titleFix' : 'title'} />}
      title={<span className={styles.name}>{i18n.get('Creator_Event_Page_Title')}</span>}
      about={
        <div className={styles.about}>
          <h1>{i18n.get('Creator_Event_Page_Title')}</h1>
          <p>{i18n.get('Creator_Event_Page_Text')}</p>
        </div>
      }
      className={styles.paper}
    >
      <ContestPrizes />
      <ContestTemplates />
      <ContestGuide />
      <ContestResult />
      <Submission />
    </CoverPage>
  )
}

/** Apps can be sent in until the countdown ends. */
function Submission() {
  // This one flag disables the button, changes its label and adds the line below it, so the three
  // always agree.
  const { isTimeReached } = useSubmissionTime()
  // The popup opens from the callback given to requireLogin, not directly from the press, so the
  // login check comes first.
  const submit = () => requireLogin('none', () => openStack(PopupId.SubmitFilterPopup))
  return (
    <footer className={styles.end}>
      <Button size="large" block disabled={isTimeReached} onClick={submit}>
        {i18n.get(isTimeReached ? 'Creator_Event_Page_Submitend' : 'Creator_Event_Page_Submit1')}
      </Button>
      {isTimeReached && <p>{i18n.get('Creator_Event_Page_Submit2')}</p>}
    </footer>
  )
}
