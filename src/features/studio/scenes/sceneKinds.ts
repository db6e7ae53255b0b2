/*
 * Holds the fixed settings by which one page component serves three scenes. `ScenePage` takes its
 * list, texts, path and way back from such a record, and `runOnPhoto` takes the origin for events
 * and the key of the guide.
 */
import type { ListedScene } from '#/domain/apps/lists/sceneLists'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { UserScene } from '#/foundation/api/userSceneApi'
import type { TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'

/** What sets the pages of the three scenes apart. */
export interface SceneKind {
  scene: ListedScene
  popup: PopupId
  /**
   * The same string as in the scene's row in `screens.ts`; change both together.
   */
  path: string
  title: TextKey
  tool: StudioTool
  empty: ErrorViewType
  /** As events name the list, and where a run begins. */
  location: string
  origin: string
  /** Remembers that the user has been shown which photos work. */
  guideKey?: string
}

export const DRESS_UP: SceneKind = {
  scene: UserScene.DressUp,
  popup: PopupId.DressUp,
  path: '/dressUp',
  title: 'DressUp_Title',
  tool: StudioTool.DressUp,
  empty: ErrorViewType.DRESSUP_EMPTY,
  location: 'dress_up',
  origin: 'studio',
  guideKey: STORAGE_KEYS.SHOW_DRESSUP_GUIDE,
}

/**
 * `PhotoSceneCard` compares with this very object to stop covers from looping, so a copy with
 * equal fields would loop again.
 */
export const ID_PHOTO: SceneKind = {
  scene: UserScene.IDPhoto,
  popup: PopupId.IDPhoto,
  path: '/idPhoto',
  title: 'IDPhoto_Title',
  tool: StudioTool.IDPhoto,
  empty: ErrorViewType.IDPHOTO_EMPTY,
  location: 'id_photo',
  origin: 'task_list',
  guideKey: STORAGE_KEYS.SHOW_IDPHOTO_GUIDE,
}

/**
 * Has no `guideKey`, so `guide` in `runOnPhoto.ts` would go straight to the photo for it.
 */
export const EMOJI: SceneKind = {
  scene: UserScene.Emoji,
  popup: PopupId.AIEmoji,
  path: '/emoji',
  title: 'Emoji_Head_Title',
  tool: StudioTool.OrvoEmoji,
  empty: ErrorViewType.EMOJI_EMPTY,
  location: 'emoji',
  origin: 'emojiAppCard',
}
