/*
 * Renders the descriptive part below an app: features with pictures, a three-step guide, questions
 * and links to the stores. The texts come from the card's search data, and a shortened name is put
 * into the headings and also picks the stock pictures. Buttons in these sections lead back up to
 * the form instead of starting anything themselves. Inside the native app, or when features or
 * questions are missing, nothing is rendered at all.
 */
import type { MouseEvent, ReactNode } from 'react'
import { openExternalLink } from '#/account/contactLinks'
import { requireLogin } from '#/account/requireLogin'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { buildAppStoreUrl, OpenInAppLocation, openInAppUrl } from '#/domain/install/appLinks'
import { brandConfig } from '#/foundation/config/brandConfig'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { platform } from '#/foundation/platform/platform'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Button } from '#/ui-kit/controls/Button'
import { FaqCollapse } from '#/ui-kit/feedback/FaqCollapse'
import { findScroller } from '#/ui-kit/hooks/findScroller'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './AppSearchSections.module.css'
import { pickSamplePictures } from './pickSamplePictures'

/**
 * Counted in UTF-16 units, without the dots that follow a cut.
 */
const MAX_NAME = 10
const PICTURE_SIZE = { width: 950, height: 674 }
const LOGO_PX = 60
/**
 * Vite resolves the pattern at build time into a map from relative path to picture address. The
 * keys must match the paths put together in the guide below, such as ./pictures/step-2.webp.
 */
const STEPS = import.meta.glob<string>('./pictures/step-*.webp', { eager: true, import: 'default' })

interface AppSearchSectionsProps {
  card: AppCardData
  isVideo: boolean
}

/** What an app does, for visitors and search engines who don't know it yet. */
export function AppSearchSections({ card, isVideo }: AppSearchSectionsProps) {
  // The defaults let a card without search data go through the same check as one with empty lists.
  const { keyFeatures = {}, faqs = {}, mergeImages } = card.seo ?? {}
  const [features, questions] = [Object.entries(keyFeatures), Object.entries(faqs)]
  // Both lists are required: four features without a single question still give no sections.
  if (platform.isInApp || features.length === 0 || questions.length === 0) return null

  // "Harbour in" has ten characters and stays whole; "Harbour inn" has eleven and becomes "Harbour
  // in...".
  const title = card.name.length > MAX_NAME ? `${card.name.slice(0, MAX_NAME)}...` : card.name
  const words = {
    app_title: title,
    type: i18n.get(isVideo ? 'AppDetail_SEO_Entity_Video' : 'AppDetail_SEO_Entity_Image'),
  }
  // Chosen by the shortened title, so two long names with the same first ten characters get the
  // same stock pictures. There are five pictures, matched to the features by position; a sixth
  // feature is shown without one.
  const pictures = pickSamplePictures(title, mergeImages)
  // A capital letter is needed for JSX to treat the variable as a tag to render and not as an
  // element called "questions".
  const Questions = platform.isWideLayout ? 'h2' : 'h3'

  return (
    <div className={styles.sections}>
      <Section
        title={i18n.get('AppDetail_SEO_KeyFeatures_Title', words)}
        text={i18n.get('AppDetail_SEO_KeyFeatures_Desc', words)}
      >
        {features.map(([name, text], index) => (
          <article key={name} className={styles.feature}>
            {pictures[index] && <img {...PICTURE_SIZE} src={pictures[index]} alt={name} loading="lazy" />}
            <h3 dir="auto">{name}</h3>
            <p dir="auto">{text}</p>
            <Button
              type="secondary"
              size="small"
              icon="base-arrowRight"
              iconPosition="right"
              onClick={leadToForm}
            >
              {i18n.get('AppDetail_SEO_KeyFeatures_CTA')}
            </Button>
          </article>
        ))}
      </Section>
      <Section
        title={i18n.get('AppDetail_SEO_Guide_Title', words)}
        text={i18n.get('AppDetail_SEO_Guide_Desc', words)}
      >
        <ol className={styles.steps}>
          {[1, 2, 3].map(step => (
            <li key={step}>
              <img
                src={STEPS[`./pictures/step-${step}.webp`]}
                alt={i18n.get('AppDetail_SEO_Guide_Step', { number: `0${step}` })}
                loading="lazy"
              />
              <div>
                <h3>{i18n.get('AppDetail_SEO_Guide_Step', { number: `0${step}` })}</h3>
                <p>{i18n.get(`AppDetail_SEO_Guide_Step_${step as 1 | 2 | 3}`, words)}</p>
              </div>
            </li>
          ))}
        </ol>
        {platform.isWideLayout && (
          <Button size="large" className={styles.begin} onClick={leadToForm}>
            {i18n.get('AppDetail_SEO_Guide_CTA')}
          </Button>
        )}
      </Section>
      <section>
        <Questions className={styles.title}>{i18n.get('AppDetail_SEO_FAQs')}</Questions>
        <FaqCollapse
          iconPositon="right"
          data={questions.map(([question, content]) => ({ title: question, content }))}
        />
      </section>
      <Download title={title} />
    </div>
  )
}

/**
 * The frame shared by the features and the guide. The questions do without it, since they have no
 * introduction and their heading level depends on the layout.
 */
function Section({ title, text, children }: { title: string; text: string; children: ReactNode }) {
  return (
    <section>
      <h2 className={styles.title}>{title}</h2>
      <p className={styles.text}>{text}</p>
      {children}
    </section>
  )
}

/** The way to the app's stores, as far as they list it, and to everything that one may want to read. */
function Download({ title }: { title: string }) {
  // Without any store address the heading and text go too, while the logo and the links below
  // remain.
  const hasStores = Boolean(settings.playStoreUrl || settings.appStoreUrl)
  return (
    <section className={styles.download}>
      {hasStores && (
        <>
          <h2 className={styles.title}>{i18n.get('AppDetail_SEO_Download_Title', { app_title: title })}</h2>
          <p className={styles.text}>{i18n.get('AppDetail_SEO_Download_Desc')}</p>
          <div className={styles.stores}>
            {settings.playStoreUrl && (
              <StoreLink name="Google Play" href={openInAppUrl({ location: OpenInAppLocation.CTA_BANNER })} />
            )}
            {settings.appStoreUrl && (
              <StoreLink name="App Store" href={buildAppStoreUrl()} opens={buildAppStoreUrl('h5')} />
            )}
          </div>
        </>
      )}
      <a href={localizePath('/')} className={styles.logo}>
        <BrandLogo height={LOGO_PX} />
      </a>
      <nav className={styles.links}>
        <a href={localizePath('/faq')}>{i18n.get('Support_HelpCenter_Action')}</a>
        <a href={brandConfig.feedbackQuestionnaireUrl} target="_blank" rel="noreferrer">
          {i18n.get('Common_Feedback')}
        </a>
        <a href={`${brandConfig.brandRoute}/privacy-policy`} target="_blank" rel="noreferrer">
          {i18n.get('Commercial_Pricing_Privacy')}
        </a>
        <a href={`${brandConfig.brandRoute}/privacy-terms`} target="_blank" rel="noreferrer">
          {i18n.get('Commercial_Pricing_Terms')}
        </a>
      </nav>
    </section>
  )
}

interface StoreLinkProps {
  name: string
  /** What search engines and a long press get. */
  href: string
  /**
   * Where a click leads if that differs from href, as for the App Store; otherwise href is used.
   */
  opens?: string
}

function StoreLink({ name, href, opens = href }: StoreLinkProps) {
  function open(event: MouseEvent) {
    // Without this the browser would follow href as well, in addition to the link opened next.
    event.preventDefault()
    openExternalLink(opens)
  }
  return (
    <a href={href} className={styles.store} onClick={open}>
      <SvgIcon icon="base-install" size={20} />
      {name}
    </a>
  )
}

/** In wide windows one signs in on the way. */
function leadToForm({ currentTarget }: MouseEvent) {
  // The button is taken out of the event right away, because React clears currentTarget after the
  // handler and the scroll may run later, once the login is done. The scroller is looked up from
  // the button, so this also works when the page scrolls inside a container and not in the window.
  const scroll = () => findScroller(currentTarget).scrollTo({ top: 0, behavior: smoothScroll() })
  // The scroll is handed over as a callback, so in wide layouts it is up to the login step when it
  // runs; elsewhere it starts at once.
  if (platform.isWideLayout) requireLogin('create_click', scroll)
  else scroll()
}
