import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'

interface CornerToolsProps {
  /** Not for what nobody else can open. */
  onShare?: () => void
  entries: MenuEntry[]
}

/** In the corner of a picture: what can be done with it. */
export function CornerTools({ onShare, entries }: CornerToolsProps) {
  const share = i18n.get('Business_Share_Action')
  return (
    <>
      {onShare && (
        <Button
          type="shadow"
          size="small"
          icon="base-share"
          aria-label={share}
          title={share}
          onClick={onShare}
        />
      )}
      <DropdownMenu position="br" entries={entries}>
        <Button
          type="dark_primary"
          size="small"
          icon="base-more"
          aria-label={i18n.get('Business_More_Action')}
        />
      </DropdownMenu>
    </>
  )
}
