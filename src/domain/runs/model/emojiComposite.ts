/*
 * Tells emoji sheets from other pictures by scene and source type together, since neither is
 * enough alone, and picks the download scene: 'emojiComposite' for a sheet, 'google_play'
 * otherwise.
 */
import type { DownloadScene } from '#/domain/share/watermarkParams'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { UserScene } from '#/foundation/api/userSceneApi'
import { SourceType } from './taskTypes'

type Picture = Pick<ResultImage, 'userScene' | 'sourceType'>

/** A sheet of emojis is never marked. */
export const isEmojiComposite = ({ userScene, sourceType }: Picture): boolean =>
  userScene === UserScene.Emoji && sourceType === SourceType.COMPOSITE_GENERATE

export const getDownloadScene = (image: Picture): DownloadScene =>
  isEmojiComposite(image) ? 'emojiComposite' : 'google_play'
