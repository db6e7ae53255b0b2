/*
 * Lists the names in ICON_NAMES as a wide grid, each icon at two sizes with its name below, and
 * lets one icon at a time be lit.
 */
import { useState } from 'react'
import { ICON_NAMES } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './KitPage.module.css'
import { Sample } from './Sample'

export function IconSection() {
  // Holds a single name, so lighting one icon puts out the previous one. Only the 32 pixel copy
  // receives isLit; the 16 pixel copy stays as it is.
  const [litName, setLitName] = useState<string>('tab-home')
  return (
    <Sample name="SvgIcon: tap a tab's icon to light it up" layout="stack" isWide>
      <div className={styles.icons}>
        {ICON_NAMES.map(name => (
          // biome-ignore lint/a11y/useKeyWithClickEvents: a toy on a page for developers.
          // biome-ignore lint/a11y/noStaticElementInteractions: the same.
          <div key={name} onClick={() => setLitName(name)}>
            <SvgIcon icon={name} size={32} isLit={name === litName} />
            <SvgIcon icon={name} size={16} />
            {name}
          </div>
        ))}
      </div>
    </Sample>
  )
}
