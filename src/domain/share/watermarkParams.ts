import { useCreditsStore } from '#/account/useCreditsStore'
import type { WatermarkProps } from '#/foundation/media/cdnImageUrl'

const DEFAULT_DISTANCE = '16'

type Options = WatermarkProps & {
  /** What is marked; `getDownloadScene` finds it. */
  scene?: DownloadScene
}
export type DownloadScene = 'emojiComposite' | 'google_play'

/** How results are marked for this user; nothing for those whose plan takes the mark away. */
export function useWatermarkParams({ dy, resize, scene }: Options = {}, isSkipped = false) {
  const hasNoWatermark = useCreditsStore(({ userBenefits }) => userBenefits.noWatermark)
  return hasNoWatermark || isSkipped || scene === 'emojiComposite' ? undefined : toParams({ dy, resize })
}

/** The same outside views. */
export function getWatermarkParams(options: WatermarkProps = {}) {
  return useCreditsStore.getState().userBenefits.noWatermark ? undefined : toParams(options)
}

const toParams = ({ dy = DEFAULT_DISTANCE, resize }: WatermarkProps): WatermarkProps => ({ dy, resize })
