/*
 * Shows the chosen template, or an invitation to choose one, and opens the template library in a
 * popover beside it. The chosen template belongs to the parent: a press on a card closes the
 * popover and reports it, and the tile changes when the new action comes back down. Only the
 * library and whether the popover is open are kept here.
 */
import { useRef, useState } from 'react'
import type { ActionTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import type { PopoverPosition } from '#/ui-kit/controls/popoverPlacement'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildIconButton } from '../BuildIconButton'
import { CardPopover } from '../CardPopover'
import { ActionCover, ActionTemplateLibrary } from './ActionTemplateLibrary'
import styles from './ActionTemplateTile.module.css'
import { createActionLibrary } from './createActionLibrary'

interface ActionTemplateTileProps {
  /** The template that the film is made from. */
  action?: ActionTemplate
  onChoose: (template: ActionTemplate) => void
  /**
   * Called by the cross, which is there only while there is an action.
   */
  onRemove: () => void
  position?: PopoverPosition
}

/** A film can be made from a template, which brings its words and its music. */
export function ActionTemplateTile(props: ActionTemplateTileProps) {
  const { action, onChoose, onRemove, position = 'rt' } = props
  // The popover is anchored to the whole tile and not to the button in it, so the cross doesn't
  // shift it.
  const tileRef = useRef<HTMLDivElement>(null)
  // The function is passed, not called, so React runs it once per tile. A call in its place would
  // build a library at each render. As the tile owns it, the same one serves however often the
  // popover opens.
  const [library] = useState(createActionLibrary)
  const [isOpen, setIsOpen] = useState(false)

  // Closes first, then reports. Choosing the same template again is reported too.
  function choose(template: ActionTemplate) {
    setIsOpen(false)
    onChoose(template)
  }

  return (
    <div ref={tileRef} className={styles.tile}>
      <button
        type="button"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        className={styles.press}
        onClick={() => setIsOpen(true)}
      >
        <span className={styles.picture}>
          {action ? <ActionCover template={action} /> : <SvgIcon icon="base-plus" size={18} />}
        </span>
        <span className={styles.name}>
          <bdi>{action?.name ?? i18n.get('Video_Lora_Entrance')}</bdi>
        </span>
        {action && <SvgIcon icon="base-change" size={18} />}
      </button>
      {action && (
        <BuildIconButton
          icon="base-close"
          iconSize={16}
          aria-label={`${i18n.get('Common_Delete_Action')}: ${action.name}`}
          onClick={onRemove}
        />
      )}
      <CardPopover
        anchorRef={tileRef}
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        label={i18n.get('Video_Lora_Entrance')}
        position={position}
      >
        <ActionTemplateLibrary library={library} onLoraSelect={choose} />
      </CardPopover>
    </div>
  )
}
