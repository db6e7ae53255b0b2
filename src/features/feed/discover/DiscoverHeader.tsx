import { useIsOtherUser } from '#/account/greenContentRules'
import { HomeHeaderActions } from '#/features/feed/home/HomeHeaderActions'
import { i18n } from '#/foundation/i18n/i18n'
import styles from './DiscoverPage.module.css'

export function DiscoverHeader({ onTitleTap }: { onTitleTap?: () => void }) {
  const isRestricted = useIsOtherUser()
  return (
    <header className={styles.header}>
      <h1 className={styles.title}>
        <button type="button" onClick={onTitleTap}>
          {i18n.get('Tab_Discover_Action')}
        </button>
      </h1>
      <HomeHeaderActions place="discover" isSearch={!isRestricted} />
    </header>
  )
}
