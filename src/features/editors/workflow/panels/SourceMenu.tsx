import { useState } from 'react'
import { Menu, MenuItem } from 'react-aria-components/Menu'
import { Popover } from 'react-aria-components/Popover'
import { i18n } from '#/foundation/i18n/i18n'
import type { MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import menu from '#/ui-kit/controls/DropdownMenu.module.css'
import popover from '#/ui-kit/controls/Popover.module.css'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

interface SourceMenuProps {
  /** The caret, as the window sees it. */
  place: DOMRect
  entries: MenuEntry[]
  /** Nothing was chosen. */
  onLeave: () => void
}

/** What can be put among the words, where one writes. */
export function SourceMenu({ place, entries, onLeave }: SourceMenuProps) {
  // Stands where the caret is, since a menu opens beside an element.
  const [anchor, setAnchor] = useState<HTMLElement | null>(null)
  const { left, top, height } = place
  return (
    <>
      <i ref={setAnchor} style={{ position: 'fixed', left, top, width: 1, height }} />
      {anchor && (
        <Popover
          isOpen
          placement="bottom start"
          offset={6}
          triggerRef={{ current: anchor }}
          className={popover.popover}
          onOpenChange={isOpen => isOpen || onLeave()}
        >
          <Menu
            autoFocus="first"
            aria-label={i18n.get('Workflow_NodeDetail_Text_Variant')}
            className={menu.menu}
          >
            {entries.map(({ key, title, icon, onSelect }) => (
              <MenuItem key={key} id={key} textValue={title} className={menu.entry} onAction={onSelect}>
                {icon && <SvgIcon icon={icon} size={18} />}
                {title}
              </MenuItem>
            ))}
          </Menu>
        </Popover>
      )}
    </>
  )
}
