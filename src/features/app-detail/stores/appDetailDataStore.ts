/*
 * Holds one shown app together with its list of related pictures, and changes both without
 * mutating them. The actions go through a few helpers: `changePictures` and `changePicture` for
 * the list, `changeApp` for the app, `showLike` for its like. Counts are adjusted locally, and the
 * run and download totals are also passed on for lock tracking after each change.
 */
import { create } from 'zustand'
import { trackLike } from '#/analytics/trackingHelpers'
import { changeAppLike } from '#/domain/apps/changeAppLike'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { isVideoCategory } from '#/domain/apps/model/appCategory'
import { trackAppLockReason } from '#/domain/apps/trackAppLockReason'
import type { AppSample, Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import type { GalleryImage } from '#/foundation/api/records/tasks'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** A published result of the app. */
export type RelatedPicture = Pick<GalleryImage, 'id'> &
  Partial<Pick<GalleryImage, 'isLiked' | 'likeTotal' | 'sameTotal' | 'relatedImage'>>

type ShownApp = {
  appDetailData?: Publication
  sampleImage?: AppSample
  publicationId?: Id
  appId?: Id
  versionId?: Id
  onlineUserCount?: number | ''
  relatedPictureList?: RelatedPicture[]
  currentPageType?: string
}

type AppDetailDataStore = ShownApp & {
  saveDetailData: (app: Publication & { currentPageType?: string }) => void
  updateDetailData: <Key extends keyof Publication>(key: Key, value: Publication[Key]) => void
  saveDetailValue: <Key extends keyof ShownApp>(key: Key, value: ShownApp[Key]) => void
  /** Clears one field, or all. */
  resetDetailData: (key?: keyof ShownApp) => void

  setRelatedPictureList: (pictures: RelatedPicture[]) => void
  addRelatedPictureList: (pictures: RelatedPicture[]) => void
  /** Puts a new picture in front; it takes the place of the one that it enhances. */
  unShiftRelatedPictureList: (picture: RelatedPicture) => void
  addPicture: (picture: RelatedPicture) => void
  removePicture: (id: Id) => void
  likeRelatedPicture: (id: Id, isLiked: boolean) => void
  createSameRelatedPicture: (id: Id, isAdded: boolean) => void

  incGenerateTotal: (count?: number) => void
  incDownloadTotalNum: (download: { id: Id; count?: number }) => void
  likeApp: (options?: { inPopup?: boolean }) => Promise<void>
}

/**
 * `set` merges, so a full reset clears just the keys listed here; a new field of `ShownApp` has to
 * be added, or its old value survives the reset. The actions stay in place for the same reason.
 */
const NOTHING_SHOWN: ShownApp = {
  appDetailData: undefined,
  sampleImage: undefined,
  publicationId: '',
  appId: '',
  versionId: '',
  onlineUserCount: '',
  relatedPictureList: undefined,
  currentPageType: '',
}

const step = (isUp: boolean) => (isUp ? 1 : -1)

/** The app that the wide layout shows, with the pictures that people have made with it. */
export const appDetailDataStore = create<AppDetailDataStore>()((set, get) => {
  // A list that was never set counts as empty, so the callers need no check for `undefined`.
  const changePictures = (change: (pictures: RelatedPicture[]) => RelatedPicture[]) =>
    set(({ relatedPictureList = [] }) => ({ relatedPictureList: change(relatedPictureList) }))

  const changePicture = (id: Id, change: (picture: RelatedPicture) => Partial<RelatedPicture>) =>
    changePictures(pictures =>
      pictures.map(picture => (picture.id === id ? { ...picture, ...change(picture) } : picture)),
    )

  // Makes a new object, so that selectors on `appDetailData` notice the change. `showLike` and
  // both counters return early without an app, since spreading `undefined` would leave an object
  // with nothing but the change.
  const changeApp = (change: Partial<Publication>) =>
    set(({ appDetailData }) => ({ appDetailData: { ...appDetailData, ...change } as Publication }))

  function showLike(isFavored: boolean) {
    const app = get().appDetailData
    // A repeated value must not move the total twice. Liking an app with a total of 12 gives 13,
    // and a second call with `true` leaves it at 13.
    if (!app || app.isFavored === isFavored) return
    changeApp({ isFavored, favoriteTotal: Number(app.favoriteTotal ?? 0) + step(isFavored) })
  }

  return {
    // `currentPageType` is split off so that it does not end up inside the app; leaving it out
    // clears the former one. The related pictures are not touched and have to be set or reset
    // separately.
    saveDetailData: ({ currentPageType, ...app }) =>
      set({ appDetailData: app, sampleImage: app.resource.sampleImage, currentPageType }),
    updateDetailData: (key, value) => changeApp({ [key]: value }),
    saveDetailValue: (key, value) => set({ [key]: value }),
    resetDetailData: key => set(key ? { [key]: undefined } : NOTHING_SHOWN),

    setRelatedPictureList: relatedPictureList => set({ relatedPictureList }),
    addRelatedPictureList: pictures => changePictures(shown => [...shown, ...pictures]),
    // With [a, b] shown, a picture c whose `relatedImage` is b gives [c, a]. If c is already in
    // the list, the list stays as it is, so announcing a result twice does no harm. Without a
    // `relatedImage` nothing is filtered out.
    unShiftRelatedPictureList: picture =>
      changePictures(shown =>
        shown.some(({ id }) => id === picture.id)
          ? shown
          : [picture, ...shown.filter(({ id }) => id !== picture.relatedImage?.id)],
      ),
    addPicture: picture => changePictures(shown => [picture, ...shown]),
    removePicture: id => changePictures(shown => shown.filter(picture => picture.id !== id)),
    // The total moves by one on each call, without a look at the former `isLiked`, so call this
    // just when the like has really flipped.
    likeRelatedPicture: (id, isLiked) =>
      changePicture(id, ({ likeTotal = 0 }) => ({ isLiked, likeTotal: likeTotal + step(isLiked) })),
    createSameRelatedPicture: (id, isAdded) =>
      changePicture(id, ({ sameTotal = 0 }) => ({ sameTotal: sameTotal + step(isAdded) })),

    incGenerateTotal: (count = 1) => {
      const { appDetailData: app } = get()
      if (!app) return
      // Worked out once, so that the store and the lock tracking get the same number: a total of 2
      // and the default count give 3 for both.
      const generateTotal = Number(app.generateTotal ?? 0) + count
      changeApp({ generateTotal })
      trackAppLockReason(app.id, generateTotal, Number(app.downloadTotal ?? 0))
    },

    incDownloadTotalNum: ({ id, count = 1 }) => {
      const { appDetailData: app } = get()
      // Downloads are matched by the id of the app's `resource`, whereas `likeApp` compares the
      // publication's own `id`. With no app shown the comparison fails as well, which ends the
      // call.
      if (app?.resource.id !== id) return
      const downloadTotal = Number(app.downloadTotal ?? 0) + count
      changeApp({ downloadTotal })
      trackAppLockReason(app.id, Number(app.generateTotal ?? 0), downloadTotal)
    },

    likeApp: async ({ inPopup = false } = {}) => {
      const { appDetailData: app } = get()
      if (!app) return
      const { id, resource, isFavored } = app
      // `isFavored` is read before the request and so holds the state being left: liking reports
      // `state` 1, taking the like back reports -1.
      const isAccepted = await changeAppLike(app, value => {
        // Another app may have been opened while the request was under way; its like must not
        // change.
        if (get().appDetailData?.id === id) showLike(value)
      })
      if (!isAccepted) return
      trackLike({
        app_id: resource.id,
        origin: 'none',
        location: inPopup ? 'creator_popup' : 'app_landing_page',
        type: 'app',
        state: isFavored ? -1 : 1,
        is_ai_video: isVideoCategory(resource.appCategory) ? 1 : undefined,
        ability_name: getAbilityName(app),
        user_scene: userSceneName(app),
      })
    },
  }
})
