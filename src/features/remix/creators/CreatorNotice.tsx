/*
 * Builds a page of four sections: benefits, rewards, templates to start from, and ways to begin.
 * Only the templates come from the server; the rest is fixed pictures and translated texts.
 * Templates folds a long list until the user asks for more, and Beginnings reports when it has
 * been seen.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { useReply } from '#/foundation/api/useReply'
import { UserScene, userSceneApi } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { useInView } from '#/ui-kit/hooks/useInView'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import friends from '#brand/Daily_Check_Reward_Invite.svg?url&no-inline'
import hearts from '#brand/Daily_Check_Reward_Rate.svg?url&no-inline'
import phone from '#brand/Daily_Check_Reward_startup.svg?url&no-inline'
import gift from '#brand/Last_Reward_Credit.svg?url&no-inline'
import liked from '#brand/Like_Background.svg?url&no-inline'
import brush from '#brand/Remix_Image_Update_Bg.svg?url&no-inline'
import star from '#brand/star.svg?url&no-inline'
import styles from './CreatorNotice.module.css'
import { TemplateWall } from './TemplateWall'

/**
 * Tells the analytics, the popup and the template walls that the user came from this page.
 */
const ORIGIN = 'announcement'
/** Two rows, and one that shows that there are more. */
const FIRST_TEMPLATES = 4
/**
 * How many templates show below the fold as a preview; they can't be used until the list is
 * unfolded.
 */
const PEEKING_TEMPLATES = 2
/**
 * The share of the section that has to be in view before it counts as seen.
 */
const HALF = 0.5

/** Tells everybody what creators do here, what they get, and how to begin. */
export function CreatorNotice() {
  const back = usePopupBack(PopupId.CreatorNotice, '/')

  // The report sits in the cleanup, so leaving by any way counts, and merely opening the page does
  // not.
  useEffect(() => () => tracker.action.creator_announcement_close({}), [])

  return (
    <div className={styles.page}>
      <Header isSticky title={i18n.get('Creator_Announcement_Title')} onBack={back} />
      <main className={styles.content}>
        <section>
          <h2 className={styles.promise}>{i18n.get('Creator_Announcement_Text1')}</h2>
          <p className={styles.words}>{i18n.get('Creator_Announcement_Text2')}</p>
          <Benefits />
        </section>
        <Rewards />
        <Templates />
        <Beginnings />
      </main>
    </div>
  )
}

function meetOthers(): void {
  tracker.action.remix_whatsapp_entry_click({ origin: ORIGIN })
  openStack(PopupId.WhatsAppPopup, { origin: ORIGIN })
}

/**
 * The first two benefits are plain text; the third is a button, as it leads to the popup. The
 * non-breaking space keeps its arrow from landing alone on a new line.
 */
const Benefits = () => (
  <div className={styles.benefits}>
    <div>
      <img src={phone} alt="" />
      {i18n.get('Creator_Announcement_Icon1')}
    </div>
    <div>
      <img src={hearts} alt="" />
      {i18n.get('Creator_Announcement_Icon2')}
    </div>
    <button type="button" onClick={meetOthers}>
      <img src={friends} alt="" />
      <span>
        {i18n.get('Creator_Announcement_Icon3')}
        <span className={styles.arrow}>
          {'\u00a0'}
          <SvgIcon icon="base-arrowRight" size={12} />
        </span>
      </span>
    </button>
  </div>
)

/**
 * The award texts come from getHtml rather than get, which is why Reward takes nodes instead of a
 * string.
 */
const Rewards = () => (
  <section className={styles.rewards}>
    <div>
      <h2>{i18n.get('Creator_Announcement_Award')}</h2>
      <ul>
        <Reward>{i18n.getHtml('Creator_Announcement_Award1')}</Reward>
        <Reward>{i18n.getHtml('Creator_Announcement_Award2')}</Reward>
      </ul>
      <p>{i18n.get('Creator_Announcement_Award_Notice')}</p>
    </div>
    <img src={gift} alt="" />
  </section>
)

/**
 * The star is decoration: its empty alt makes screen readers pass over it.
 */
const Reward = ({ children }: { children: ReactNode }) => (
  <li>
    <img src={star} alt="" />
    <span>{children}</span>
  </li>
)

/**
 * Shows the whole list or, when folded, its first four templates with a preview of the next two.
 * With 10 templates the walls get 0 to 3 and 4 to 5; with 5 the preview holds just one; with 4 or
 * fewer nothing is folded.
 */
function Templates() {
  const [isOpen, setIsOpen] = useState(false)
  const templates = useReply('templates of the notice', () =>
    userSceneApi.getRandomTemplate(UserScene.CREATOR),
  )
  // Empty while loading or after a failure. The list then counts as not folded, and TemplateWall
  // gets the untouched reply to show that state itself.
  const all = templates.data?.list ?? []
  const isFolded = !isOpen && all.length > FIRST_TEMPLATES
  // Keeps the other fields of the reply and replaces only its list. It is used only when folded,
  // when data is sure to be there. slice stops at the end, so a short rest does no harm.
  const part = (from: number, count: number) => ({
    ...templates,
    data: { list: all.slice(from, from + count) },
  })

  // There is no way back: the list stays open until the page is mounted anew.
  function unfold() {
    tracker.action.view_more_click({})
    setIsOpen(true)
  }

  return (
    <section>
      <h2 className={styles.title}>{i18n.get('Creator_Announcement_Template')}</h2>
      <TemplateWall templates={isFolded ? part(0, FIRST_TEMPLATES) : templates} origin={ORIGIN} isTall />
      {isFolded && (
        <div className={styles.more}>
          <div inert className={styles.next}>
            <TemplateWall templates={part(FIRST_TEMPLATES, PEEKING_TEMPLATES)} origin={ORIGIN} isTall />
          </div>
          <Button type="function" size="small" className={styles.unfold} onClick={unfold}>
            {i18n.get('Creator_Announcement_Template_More')}
          </Button>
        </div>
      )}
    </section>
  )
}

function Beginnings() {
  // With once, isSeen stays true after the first sight, so scrolling away and back doesn't report
  // again.
  const [ref, isSeen] = useInView({ threshold: HALF, once: true })

  // The first run finds isSeen false and does nothing; the report goes out when it turns true.
  useEffect(() => {
    if (isSeen) tracker.exposure.creator_announcement_entryinfo_show({})
  }, [isSeen])

  return (
    <section ref={ref}>
      <h2 className={styles.title}>{i18n.get('Creator_Announcement_Entry_Introduction')}</h2>
      <p className={styles.words}>{i18n.get('Creator_Announcement_Entry_Tips')}</p>
      <ul className={styles.ways}>
        <li>
          <img src={brush} alt="" />
          <div>
            <h3>{i18n.get('Creator_Announcement_Entry_Method1')}</h3>
            <p>{i18n.get('Creator_Announcement_Entry_Method1Text')}</p>
          </div>
        </li>
        <li>
          <img src={liked} alt="" />
          <div>
            <h3>{i18n.get('Creator_Announcement_Entry_Method2')}</h3>
            <p>{i18n.get('Creator_Announcement_Entry_Method2Text')}</p>
          </div>
        </li>
      </ul>
    </section>
  )
}
