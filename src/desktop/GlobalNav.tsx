import type { FormEvent } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import styles from './GlobalNav.module.css'

const SIGN_PX = 34
const LOGO_PX = 26

const NavEnd = createLazyComponent(async () => {
  await firstScreenShown()
  return import('./NavEnd')
})

function search(event: FormEvent<HTMLFormElement>): void {
  event.preventDefault()
  const keyword = String(new FormData(event.currentTarget).get('keyword') ?? '')
  openStack(PopupId.SearchWrapper, { keyword })
}

/** Stands over all pages but those with a header of their own. */
export function GlobalNav({ isHidden, isInEvening }: { isHidden: boolean; isInEvening: boolean }) {
  return (
    <header className={classNames(styles.bar, isInEvening && styles.evening)} hidden={isHidden}>
      <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
        <BrandSign size={SIGN_PX} />
        <BrandLogo height={LOGO_PX} className={styles.word} />
      </ScreenLink>
      <search className={styles.search}>
        <form onSubmit={search} className={styles.find}>
          <button type="submit" className={styles.seek} aria-label={i18n.get('Search_Searchbox_Placeholder')}>
            <SvgIcon icon="base-search" size={20} />
          </button>
          <input
            name="keyword"
            type="search"
            aria-label={i18n.get('Search_Searchbox_Placeholder')}
            placeholder={i18n.get('Search_Searchbox_Placeholder')}
            className={styles.field}
          />
        </form>
      </search>
      <div className={styles.end}>
        <NavEnd />
      </div>
    </header>
  )
}
