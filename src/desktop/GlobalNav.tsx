import type { FormEvent } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './GlobalNav.module.css'

const LOGO_PX = 26

function search(event: FormEvent<HTMLFormElement>): void {
  event.preventDefault()
  const keyword = String(new FormData(event.currentTarget).get('keyword') ?? '')
  openStack(PopupId.SearchWrapper, { keyword })
}

/** Stands over all pages. */
export function GlobalNav() {
  const name = useUserStore(state => state.userState.userName)
  return (
    <header className={styles.bar}>
      <ScreenLink to={PopupId.HomePage} params={{}}>
        <BrandLogo height={LOGO_PX} />
      </ScreenLink>
      <search>
        <form onSubmit={search}>
          <input name="keyword" type="search" aria-label={i18n.get('Tab_Discover_Action')} />
        </form>
      </search>
      {name ?? (
        <Button onClick={() => openLoginWithReason('profile_click')}>{i18n.get('Tab_Profile_Action')}</Button>
      )}
    </header>
  )
}
