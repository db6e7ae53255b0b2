import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'

type Question = Omit<ScreenParams[PopupId.PublishPrivacy], 'publishCb'>

/** Everybody will see what is published: says so first, until the user has asked not to hear it again. */
export function openPublishConfirm(publish: () => void, { type = 'image', ...facts }: Question = {}): void {
  const { isPublishedApp, isPublishedImage } = useUserBehaviorStore.getState()
  if (type === 'app' ? isPublishedApp : isPublishedImage) publish()
  else openStack(PopupId.PublishPrivacy, { publishCb: publish, type, ...facts })
}
