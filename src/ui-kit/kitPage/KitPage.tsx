/*
 * Forms the page of the UI kit: a header with a direction switch and a language choice, a row of
 * tabs, and the one section that is open. The section is kept in state and mirrored in the address
 * hash, so a reload returns to it. Direction can be flipped in place, but a new language loads the
 * page again, because the locale arrives as a prop.
 */
import { useState } from 'react'
import { I18nProvider } from 'react-aria-components/I18nProvider'
import { LOCALES, type Locale } from '#/foundation/i18n/locales'
import { Chip } from '#/ui-kit/controls/Chip'
import { Header } from '#/ui-kit/controls/Header'
import { Select } from '#/ui-kit/controls/Select'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ToastHost } from '#/ui-kit/feedback/ToastHost'
import { BasicsSection } from './BasicsSection'
import { ButtonSection } from './ButtonSection'
import { FeedbackSection } from './FeedbackSection'
import { FieldSection } from './FieldSection'
import { IconSection } from './IconSection'
import styles from './KitPage.module.css'
import { ListsSection } from './ListsSection'
import { PictureSection } from './PictureSection'
import { SkeletonSection } from './SkeletonSection'
import { StateSection } from './StateSection'
import { VideosSection } from './VideosSection'

/**
 * The key of an entry is its tab key and its address hash at once, so renaming one breaks saved
 * addresses. The order here is the order of the tabs.
 */
const SECTIONS = {
  basics: { label: 'Basics', Section: BasicsSection },
  buttons: { label: 'Buttons', Section: ButtonSection },
  fields: { label: 'Fields', Section: FieldSection },
  pictures: { label: 'Pictures', Section: PictureSection },
  videos: { label: 'Videos', Section: VideosSection },
  lists: { label: 'Lists', Section: ListsSection },
  feedback: { label: 'Feedback', Section: FeedbackSection },
  states: { label: 'States', Section: StateSection },
  skeletons: { label: 'Skeletons', Section: SkeletonSection },
  icons: { label: 'Icons', Section: IconSection },
}

type SectionKey = keyof typeof SECTIONS

/**
 * Object.keys is typed as string[], hence the cast.
 */
const sectionItems = (Object.keys(SECTIONS) as SectionKey[]).map(key => ({ key, label: SECTIONS[key].label }))
const localeOptions = LOCALES.map(locale => ({ key: locale, label: locale }))

function openInLanguage(locale: Locale) {
  // Starting from the current address keeps the hash and other parameters, so the same section
  // opens in the new language.
  const address = new URL(location.href)
  address.searchParams.set('lang', locale)
  location.assign(address)
}

/**
 * An empty or unknown hash gives undefined, and the caller falls back to 'basics'.
 */
const openedSection = (): SectionKey | undefined =>
  sectionItems.find(({ key }) => `#${key}` === location.hash)?.key

/** Every component of the kit in all its states, for people who change it. */
export function KitPage({ locale }: { locale: Locale }) {
  const [sectionKey, setSectionKey] = useState<SectionKey>(() => openedSection() ?? 'basics')
  const [isMirrored, setIsMirrored] = useState(document.documentElement.dir === 'rtl')
  const { Section } = SECTIONS[sectionKey]

  function mirror() {
    // Set before the state changes, so the remounted section already finds the new direction on
    // the document.
    document.documentElement.dir = isMirrored ? 'ltr' : 'rtl'
    setIsMirrored(!isMirrored)
  }

  function openSection(key: SectionKey) {
    setSectionKey(key)
    // Replaces the history entry, so Back leaves the kit and does not step through tabs.
    history.replaceState(null, '', `#${key}`)
  }

  // React Aria takes its direction from the locale, so the provider gets one that agrees with the
  // switch: 'ar-SA' when mirrored, 'en-US' for an Arabic page shown left to right, otherwise the
  // page's own. The key on main remounts the section on each flip, which resets its state but lets
  // components that read the direction on mount see the new one.
  return (
    <I18nProvider locale={isMirrored ? 'ar-SA' : locale.startsWith('ar') ? 'en-US' : locale}>
      <Header
        title="UI kit"
        isSticky
        end={
          <>
            <Chip selected={isMirrored} onClick={mirror}>
              RTL
            </Chip>
            <Select aria-label="Language" options={localeOptions} value={locale} onChange={openInLanguage} />
          </>
        }
      />
      <Tabs items={sectionItems} activeKey={sectionKey} onChange={openSection} className={styles.tabs} />
      <main key={String(isMirrored)} className={styles.page}>
        <Section />
      </main>
      <ToastHost />
    </I18nProvider>
  )
}
