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

/** Stands over all pages but those with a header of their own. */
export function GlobalNav({ isHidden }: { isHidden: boolean }) {
  const name = useUserStore(state => state.userState.userName)
  return (
    <header className={styles.bar} hidden={isHidden}>
      <ScreenLink to={PopupId.HomePage} params={{}}>
        <BrandLogo height={LOGO_PX} />
      </ScreenLink>
      <search>
        <form onSubmit={search}>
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
        {name ?? (
          <Button size="middle" onClick={() => openLoginWithReason('profile_click')}>
            {i18n.get('Tab_Profile_Action')}
          </Button>
        )}
      </div>
    </header>
  )
}
