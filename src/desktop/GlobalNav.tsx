/*
 * Draws the bar for the page it is given, with `id` deciding its look and what stands at its
 * start. A page's own start component receives that page's `props` and takes the place of the
 * search box. The end of the bar is loaded separately, after the first screen.
 */
import { NavSearchBox } from '#/features/search/wide/NavSearchBox'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import type { NamedScreen } from '#/navigation/readAddress'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import styles from './GlobalNav.module.css'
import { barStartOf, isInEvening, placeOf } from './screenViews'

const SIGN_PX = 34
const LOGO_PX = 26

const NavEnd = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./NavEnd')
})

/** Stands over all pages but those with a header of their own. */
export function GlobalNav({ page: { id, props } }: { page: NamedScreen }) {
  // Only `undefined` brings the search box. A component here also makes `NavEnd` quiet, which
  // leaves out the other entrances and the menu.
  const BarStart = barStartOf(id)
  return (
    <header
      className={classNames(styles.bar, isInEvening(id) && styles.evening)}
      hidden={placeOf(id) === 'whole'}
    >
      <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
        <BrandSign size={SIGN_PX} />
        <BrandLogo height={LOGO_PX} className={styles.word} />
      </ScreenLink>
      {BarStart === undefined && <NavSearchBox />}
      {BarStart && <BarStart {...props} />}
      <div className={styles.end}>
        <NavEnd isQuiet={Boolean(BarStart)} />
      </div>
    </header>
  )
}
