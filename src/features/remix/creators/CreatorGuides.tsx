/*
 * Offers a button for each guide that has an address in the settings, and opens it in a new tab.
 * The address depends on the current locale, so a guide can be there in one language and absent in
 * another.
 */
import { tracker } from '#/analytics/tracker'
import { settings } from '#/foundation/config/settings'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { currentLocale, openInNewTab } from '#/foundation/i18n/localeNavigation'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CreatorGuides.module.css'

const ICON_PX = 28

interface Guide {
  /**
   * Must be a key of settings.creatorGuides; the type rejects a topic without an entry there.
   */
  topic: keyof typeof settings.creatorGuides
  title: TextKey
  icon: IconName
  report: () => void
}

const GUIDES: Guide[] = [
  {
    topic: 'remix',
    title: 'Creator_Guide',
    icon: 'base-remix',
    report: () => tracker.action.creator_center_remixguide_click({}),
  },
  {
    topic: 'prompts',
    title: 'Creator_Descriptor_Guide',
    icon: 'base-edit',
    report: () => tracker.action.creator_center_descriptionguide_click({}),
  },
  {
    topic: 'notes',
    title: 'Creator_Notes',
    icon: 'base-info',
    report: () => tracker.action.creator_center_notes_click({}),
  },
]

/**
 * Any locale that begins with zh gets the Chinese document, so zh-TW does as well as zh; en or fr
 * gets the other one.
 */
function addressOf({ topic }: Guide): string {
  const { chinese, others } = settings.creatorGuides[topic]
  return currentLocale().startsWith('zh') ? chinese : others
}

/** Documents on making good apps, as far as this deployment has them. */
export function CreatorGuides() {
  // An empty address is falsy and drops its guide. With none left the whole section goes, heading
  // included.
  const guides = GUIDES.filter(addressOf)
  if (guides.length === 0) return null

  function open(guide: Guide) {
    guide.report()
    openInNewTab(addressOf(guide))
  }

  return (
    <section>
      <h2 className={styles.title}>{i18n.get('Creator_Center_Tutorial1')}</h2>
      <p className={styles.words}>{i18n.get('Creator_Center_Tutorial2')}</p>
      <div className={styles.guides}>
        {guides.map(guide => (
          <button key={guide.topic} type="button" data-topic={guide.topic} onClick={() => open(guide)}>
            <SvgIcon icon={guide.icon} size={ICON_PX} />
            {i18n.get(guide.title)}
          </button>
        ))}
      </div>
    </section>
  )
}
