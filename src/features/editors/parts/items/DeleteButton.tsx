/*
 * A delete button that can refuse and say why in a tooltip.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { BuildIconButton } from '../BuildIconButton'

interface DeleteButtonProps {
  /** What goes. */
  title: string
  /** Why it has to stay. */
  refusal?: string
  onDelete: () => void
}

/**
 * Only aria-disabled is set, so the button still takes clicks and focus; onClick itself has to
 * hold back onDelete when there is a refusal.
 */
export const DeleteButton = ({ title, refusal, onDelete }: DeleteButtonProps) => (
  <Tooltip content={refusal}>
    <BuildIconButton
      icon="base-delete"
      aria-label={`${i18n.get('Common_Delete_Action')}: ${title}`}
      aria-disabled={refusal !== undefined}
      onClick={() => refusal || onDelete()}
    />
  </Tooltip>
)
