import type { ComponentProps } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'

interface CreateButtonProps extends Omit<ComponentProps<typeof Button>, 'icon' | 'children'> {
  /** Only members can run it. */
  isLocked: boolean
}

/** Leads from a card to a run of one's own. */
export const CreateButton = ({ isLocked, ...props }: CreateButtonProps) => (
  <Button
    type="secondary"
    icon={isLocked ? 'base-lock' : 'base-power'}
    iconPosition={isLocked ? 'left' : 'right'}
    {...props}
  >
    {i18n.get('Creator_Create_Action')}
  </Button>
)
