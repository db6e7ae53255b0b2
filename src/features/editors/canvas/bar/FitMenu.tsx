/*
 * Writes the `mode` of a picture element from a menu of two entries, each choice as one finished
 * 'step'. The mode goes to the element and down its chain of first children, so that they agree.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './bar.module.css'
import type { ChangeElement } from './changeLook'

interface FitMenuProps {
  element: CanvasNode
  change: ChangeElement
}

const MODES = { fill: 'Workflow_Templates_Fill', fit: 'Workflow_Templates_Fit' } as const

/** Whether a picture covers its place, or shows all of itself. */
export function FitMenu({ element, change }: FitMenuProps) {
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_ImageFit')
  // A missing or unknown mode counts as 'fill', so one entry is marked in either case.
  const present = element.attrs.mode === 'fit' ? 'fit' : 'fill'
  return (
    <DropdownMenu
      position="bl"
      aria-label={label}
      entries={(['fill', 'fit'] as const).map(mode => ({
        key: mode,
        title: i18n.get(MODES[mode]),
        isActive: mode === present,
        // Works on the element that `change` hands over, not on the one the menu was drawn with.
        onSelect: () => change(other => setMode(other, mode), 'step'),
      }))}
    >
      <button type="button" className={styles.choice} aria-label={`${label}: ${i18n.get(MODES[present])}`}>
        <span>{i18n.get(MODES[present])}</span>
        <SvgIcon icon="base-arrowDonw" size={14} />
      </button>
    </DropdownMenu>
  )
}

/**
 * Returns copies and leaves the other children as they are; a node without children ends the
 * descent.
 */
function setMode(element: CanvasNode, mode: string): CanvasNode {
  const [ground, ...others] = element.children ?? []
  const attrs = { ...element.attrs, mode }
  return ground ? { ...element, attrs, children: [setMode(ground, mode), ...others] } : { ...element, attrs }
}
