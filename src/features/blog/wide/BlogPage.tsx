/*
 * Builds the wide blog page: a bar with links home and the user's corner, and below it
 * BlogSections, which gets the pictures, the category tabs, the footer and the start action as
 * props. The blog store is what ties the parts together. The page opens it once on mount, and the
 * tabs read the chosen category from it and write a new choice back.
 */
import { useEffect } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { ScrollTabs } from '#/ui-kit/controls/ScrollTabs'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import { BarUser } from '#/wide-kit/BarUser'
import crumbs from '#/wide-kit/crumbs.module.css'
import { PCFooter } from '#/wide-kit/PCFooter'
import { BlogSections } from '../BlogSections'
import { useBlogCategories } from '../useBlogCategories'
import { useBlogStore } from '../useBlogStore'
import styles from './BlogPage.module.css'
import house from './pictures/made-cuta5-2.webp'
import portrait from './pictures/made-side1-1.webp'
import wizard from './pictures/made-tav3n-1.webp'

const FEATURES_AT_ONCE = 8

/**
 * The new tab is handed over as a callback, so requireLogin decides when it opens.
 */
const start = () => requireLogin('create_click', () => openInNewTab('/'))

/** The blog with a bar of its own. Its articles open beside it. */
export function BlogPage() {
  // Read through getState, the store does not subscribe the page to its changes. The arrow hands
  // on what open returns, so a function returned there would run as the cleanup on unmount.
  useEffect(() => useBlogStore.getState().open(FEATURES_AT_ONCE), [])
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
          <BrandSign size={34} />
          <BrandLogo height={26} />
        </ScreenLink>
        <nav className={crumbs.crumbs} aria-label={i18n.get('BlogEntrance')}>
          <ScreenLink to={PopupId.HomePage} params={{}}>
            {i18n.get('Vavuze_Home_Tab')}
          </ScreenLink>
          <SvgIcon icon="base-arrowRight" size={14} />
          <span aria-current="page">{i18n.get('BlogEntrance')}</span>
        </nav>
        <div className={styles.user}>
          <BarUser showCredits={false} hasApi />
        </div>
      </header>
      <div className={styles.content}>
        <BlogSections
          onStart={start}
          pictures={<Pictures />}
          categories={<Categories />}
          foot={<PCFooter />}
        />
      </div>
    </div>
  )
}

/**
 * To a screen reader the three are one image with one label, hence the empty alt on each.
 */
const Pictures = () => (
  <div className={styles.pictures} role="img" aria-label={i18n.get('Blog_Subtitle')}>
    {[house, portrait, wizard].map(src => (
      <img key={src} src={src} alt="" />
    ))}
  </div>
)

/**
 * The subscription to the chosen category sits here, so a change of tab does not by itself render
 * the whole page again.
 */
function Categories() {
  const categories = useBlogCategories()
  const categoryId = useBlogStore(state => state.categoryId)
  return (
    <ScrollTabs
      tabs={categories.map(({ id, name }) => ({ key: id, name }))}
      activeKey={categoryId}
      onChange={id => useBlogStore.getState().changeCategoryId(id)}
      aria-label={i18n.get('Blog_Category_Title')}
      className={styles.categories}
    />
  )
}
