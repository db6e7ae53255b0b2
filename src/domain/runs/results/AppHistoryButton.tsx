import { useState } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import { AppHistoryPanel } from './AppHistoryPanel'

/** Leads to what the user has made with the app of the screen around. */
export function AppHistoryButton({ className }: { className?: string }) {
  const [isOpen, setIsOpen] = useState(false)
  const isLogin = useIsLogin()
  if (!isLogin) return null
  const text = i18n.get('Tasks_RecentPage_Title')
  return (
    <Popover
      trigger="click"
      position="br"
      offset={8}
      aria-label={text}
      popupVisible={isOpen}
      onVisibleChange={setIsOpen}
      // It would hold the keys of what is opened from it.
      popup={() => <AppHistoryPanel onLeave={() => setIsOpen(false)} />}
    >
      <Button type="ghost" size="small" icon="base-time" className={className}>
        {text}
      </Button>
    </Popover>
  )
}
