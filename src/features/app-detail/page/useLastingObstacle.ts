import type { RunChoices } from '#/domain/runs/session/AppSession'
import { useObstacle } from '#/domain/runs/session/useAppSession'

/** Why the user can't run the app of the screen around, whatever they fill in. */
export function useLastingObstacle(choices?: RunChoices) {
  const obstacle = useObstacle(choices)
  return obstacle === 'credits' || obstacle === 'freeRuns' || obstacle === 'members' ? obstacle : undefined
}
