import { normalizeAppItem } from '#/domain/apps/model/appCards'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { buildShareQuery } from '#/domain/share/shareLinks'
import { dataOf } from '#/foundation/api/dataOf'
import { path } from '#/foundation/api/path'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ApplicationId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { loadPage } from '#/navigation/history/historySync'
import { clearStack, isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { LiveToast } from '#/ui-kit/feedback/LiveToast'

/** Who began on a page for creators goes back there. */
const CREATOR_PAGES = ['creator_activity', 'announcement', 'creator_center']

interface Published {
  coverUrl: string
  isPrivate: boolean
  /** Where the remix began, as events name it. */
  origin: string
}

/** Leaves the editor, says that the app is live, and shows the poster that can be shared. */
export async function showPublished(
  { getState }: FormDraft,
  { coverUrl, isPrivate, origin }: Published,
): Promise<void> {
  const { app, isClosed } = getState()
  const sayLive = () =>
    Toast.custom(
      <LiveToast
        src={coverUrl}
        title={i18n.get('Remix_Publish_Success_Title')}
        text={i18n.get(isPrivate ? 'Remix_Publish_Success_Desc2' : 'Remix_Publish_Success_Desc')}
      />,
    )
  // Whoever has left the editor meanwhile is not called back from where they are.
  if (isClosed) {
    sayLive()
    return
  }
  const isPage = !isPopupOpen(PopupId.RemixPopup)
  leaveEditor(origin)
  sayLive()
  const isShown = await showPoster(app.id, isPrivate).catch(() => false)
  // An editor that was entered by its address has nothing below it: the app's own page takes its place.
  if (!isPage) return
  const openOwnPage = () => void loadPage(path`/${app.shortId}`)
  if (!isShown) openOwnPage()
  else {
    const stop = contentEvents.on('popupClosed', ({ type }) => {
      if (type !== PopupId.GenPosterPopup2) return
      stop()
      openOwnPage()
    })
  }
}

function leaveEditor(origin: string): void {
  if (!CREATOR_PAGES.includes(origin)) {
    clearStack()
    return
  }
  const way = [PopupId.RemixPublish, PopupId.RemixGenResult, PopupId.RemixFormPopup, PopupId.RemixPopup]
  for (const id of way) void popStack(id)
}

async function showPoster(appId: ApplicationId, isPrivate: boolean): Promise<boolean> {
  const app = dataOf(await publicationApi.getPubAppByAppId(appId))
  const { sampleImage, shortId } = app.resource
  if (!sampleImage) return false
  const query = await buildShareQuery({ type: 'app', shareOrigin: 'appDetail' })
  openStack(PopupId.GenPosterPopup2, {
    type: 'app',
    shareOrigin: 'publish',
    appData: normalizeAppItem(app),
    userInfo: app.user,
    userId: app.user.userId,
    imageSrc: appImageUrl(sampleImage.appId, sampleImage.appVersionId, sampleImage.image),
    imageId: sampleImage.id,
    shareUrl: `${window.location.origin}${localizePath(path`/${shortId || app.id}`)}?${query}`,
    popupId: PopupId.GenPosterPopup2,
    isPrivate,
  })
  return true
}
