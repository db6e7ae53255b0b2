import { useIsLogin } from '#/account/useUserStore'
import { MorePopoverButton } from '#/domain/runs/actions/MorePopoverButton'
import { i18n } from '#/foundation/i18n/i18n'
import { AppHistoryPanel } from './AppHistoryPanel'

interface AppHistoryButtonProps {
  isOpen: boolean
  onChange: (isOpen: boolean) => void
}

/** Leads to what the user has made with the app of the screen around. */
export const AppHistoryButton = ({ isOpen, onChange }: AppHistoryButtonProps) =>
  useIsLogin() && (
    <MorePopoverButton
      text={i18n.get('Tasks_RecentPage_Title')}
      icon="base-time"
      hasWords
      visible={isOpen}
      onVisibleChange={onChange}
      popup={close => <AppHistoryPanel onLeave={close} />}
    />
  )
