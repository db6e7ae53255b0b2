import { NavSearchBox } from '#/features/search/wide/NavSearchBox'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import styles from './GlobalNav.module.css'

const SIGN_PX = 34
const LOGO_PX = 26

const NavEnd = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./NavEnd')
})

/** Stands over all pages but those with a header of their own. */
export function GlobalNav({ isHidden, isInEvening }: { isHidden: boolean; isInEvening: boolean }) {
  return (
    <header className={classNames(styles.bar, isInEvening && styles.evening)} hidden={isHidden}>
      <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
        <BrandSign size={SIGN_PX} />
        <BrandLogo height={LOGO_PX} className={styles.word} />
      </ScreenLink>
      <NavSearchBox />
      <div className={styles.end}>
        <NavEnd />
      </div>
    </header>
  )
}
