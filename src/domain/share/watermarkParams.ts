import { useCreditsStore } from '#/account/useCreditsStore'
import { SourceType } from '#/domain/runs/model/taskTypes'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { UserScene } from '#/foundation/api/userSceneApi'
import type { WatermarkProps } from '#/foundation/media/cdnImageUrl'

const DEFAULT_DISTANCE = '16'

type Options = WatermarkProps & {
  /** Where the picture is shown; `getDownloadScene` finds it. */
  scene?: DownloadScene
}
type DownloadScene = 'emojiComposite' | 'google_play'
type Picture = Pick<ResultImage, 'userScene' | 'sourceType'>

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

/** A sheet of emojis is never marked. */
export const isEmojiComposite = ({ userScene, sourceType }: Picture) =>
  userScene === UserScene.Emoji && sourceType === SourceType.COMPOSITE_GENERATE

export const getDownloadScene = (image: Picture): DownloadScene =>
  isEmojiComposite(image) ? 'emojiComposite' : 'google_play'
