/*
 * Shows the settings first and swaps them for the screens, events or console panel on request. The
 * name of the open panel is the whole state: pressing its button again clears it and brings the
 * settings back. A panel that is left unmounts, so its search text and opened records are gone on
 * return.
 */
import { useState } from 'react'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { ConsolePanel } from './ConsolePanel'
import { EventPanel } from './EventPanel'
import { ScreenPanel } from './ScreenPanel'
import { SettingsPanel } from './SettingsPanel'
import { say } from './say'
import styles from './TestTool.module.css'

const PANELS = { screens: ScreenPanel, events: EventPanel, console: ConsolePanel }
/**
 * Sets the order of the buttons. `as const` keeps the names literal, so they can index PANELS and
 * be passed to `say`; a new panel needs an entry in both.
 */
const PANEL_NAMES = ['screens', 'events', 'console'] as const

/** Where testers live: opens any screen, shows what is reported, and makes the page believe things. */
export function TestTool() {
  const [open, setOpen] = useState<keyof typeof PANELS>()
  const Panel = open ? PANELS[open] : SettingsPanel
  return (
    <div className={styles.tool}>
      <div className={styles.top}>
        <SheetHeader title={say('title')} onClose={() => void popStack(PopupId.TestTool)} />
      </div>
      <nav className={styles.panels}>
        {PANEL_NAMES.map(name => (
          <Button
            key={name}
            size="small"
            type={open === name ? 'primary' : 'secondary'}
            onClick={() => setOpen(open === name ? undefined : name)}
          >
            {say(open === name ? 'back' : name)}
          </Button>
        ))}
      </nav>
      <Panel />
    </div>
  )
}
