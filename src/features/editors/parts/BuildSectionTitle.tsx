/*
 * Renders a column heading and, in the build scene, a button that reports the click and opens the
 * creator guide in a new tab.
 */
import type { ComponentProps } from 'react'
import { tracker } from '#/analytics/tracker'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale, openInNewTab } from '#/foundation/i18n/localeNavigation'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BuildSectionTitle.module.css'

interface BuildSectionTitleProps extends ComponentProps<'header'> {
  /**
   * Narrows the header's optional title to a required one. It is taken out of the rest, so it
   * becomes the heading's text and no tooltip.
   */
  title: string
  /** What is built, which has a guide, or what people will see of it. */
  scene?: 'build' | 'consume'
}

/** The heading of a column in an editor. */
export function BuildSectionTitle({ title, scene = 'build', className, ...rest }: BuildSectionTitleProps) {
  // Any locale starting with "zh", such as "zh-TW", gets the Chinese guide, and "en" gets the
  // other. If the chosen address is empty, the button is left out.
  const { chinese, others } = settings.creatorGuides.builder
  const guide = currentLocale().startsWith('zh') ? chinese : others

  function openGuide() {
    tracker.action.creator_guide_click({})
    openInNewTab(guide)
  }

  return (
    <header {...rest} className={classNames(styles.header, className)}>
      <h2 className={styles.title}>{title}</h2>
      {scene === 'build' && guide && (
        <button type="button" className={styles.guide} onClick={openGuide}>
          <SvgIcon icon="base-info" size={16} />
          {i18n.get('Build_Creator_Guide')}
        </button>
      )}
    </header>
  )
}
