/*
 * Supplies parameters with which the test tool can open a screen. A table maps screen ids to async
 * makers, which draw on platform data, the tester's own tasks, the store's plans, or fixed values
 * and stub callbacks. Nothing is looked up until `findExample` runs the maker of one screen.
 * Makers throw when something they need is lacking, and the caller has to report it. Some also act
 * on the server: those that go through `openCopy` or `copyApp` fork an app.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { createSoundList } from '#/domain/apps/lists/createSoundList'
import { normalizeAppItem } from '#/domain/apps/model/appCards'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { createDraft } from '#/domain/build/createDraft'
import { type FormDraft, formKind } from '#/domain/build/form/formDraft'
import { openApp } from '#/domain/build/openApp'
import { addItem } from '#/domain/forms/model/changeItems'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { parseForm } from '#/domain/forms/model/parseForm'
import { getPlayDiscountOptions } from '#/domain/plans/store/priceOptions'
import { RelatedResourceType } from '#/domain/posts/comments/CommentTarget'
import { describeComment } from '#/domain/posts/comments/describeComment'
import { normalizePostResources } from '#/domain/posts/model/postResources'
import { ReportResourceType } from '#/domain/posts/model/reportReasons'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { capabilityApi } from '#/foundation/api/capabilityApi'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import { developerApi } from '#/foundation/api/developerApi'
import { faceSwapTemplateApi } from '#/foundation/api/faceSwapTemplateApi'
import { postApi } from '#/foundation/api/postApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import { subjectApi } from '#/foundation/api/subjectApi'
import { AppOrigin } from '#/foundation/config/AppOrigin'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import type { ScreenId, ScreenParams } from '#/navigation/ScreenParams'

const CURATED_ORDER = 11
const PHOTO_PX = 640

// What the platform has just now, for screens that show something of it.

async function findApp() {
  // Nothing is kept between calls, so two lookups may bring different apps if the list has
  // changed.
  const { data } = await publicationApi.getAppsApi({ selected: true, sortType: CURATED_ORDER })
  return normalizeAppItem(data.list[0])
}

async function findPicture() {
  // Needs an app with at least one sample; with none this throws and the screen is not opened.
  const { samples } = await findApp()
  return samples[0].sampleImg
}

async function findPost() {
  const { data } = await postApi.getPostList({ sortType: 0 })
  return normalizePostResources(data.list[0])
}

async function findTemplate() {
  const { data } = await faceSwapTemplateApi.faceSwapList({})
  return data.list[0]
}

async function findTopic() {
  const { data } = await subjectApi.getTopicList()
  return { topicId: data.list[0].id }
}

async function findGallery(ofType: 3 | 4) {
  const { data } = await capabilityApi.galleryList({ countryValue: '0' })
  // The request names no type, so the list is searched here: the video gallery screen passes 4 and
  // the app gallery screen 3. Without a match the id is undefined.
  return data.list.find(({ type }) => type === ofType)?.id
}

async function findCharacter() {
  const { data } = await chatbotApi.getChatbotMoreList()
  return data.list[0]
}

/** The newest picture of the tester's own. */
function findResult() {
  // Looks only at tasks already in the store and makes no request. Its throw reaches `findExample`
  // as a rejection, because the makers that call it are async.
  const task = useTaskStore.getState().tasks.find(({ isSuccess }) => isSuccess)
  if (!task) throw new Error('This screen shows a result: make a picture first')
  return task.images[0]
}

/** A plan with a price of the app's store. */
function findOffer() {
  // Pairs each plan with its first discount option; the first pair that has one is used. If plan A
  // has no option and plan B has two, the result is B with the first of its two.
  const offers = useCreditsStore.getState().subscribeList_svip.map(productInfo => ({
    productInfo,
    option: getPlayDiscountOptions(productInfo)[0],
  }))
  const offer = offers.find(({ option }) => option)
  if (!offer) throw new Error('The store has no prices: set sample prices first')
  return offer
}

/** The first week that is cheaper for who leaves without a plan. */
function expectCheaperWeek() {
  // The screen is given no parameters. This only checks that the discount is in the store, and
  // stops with a message where the screen would have nothing to offer.
  if (commercialStore.getState().weekDiscountInfo?.customizeSubscribeInfo) return {}
  throw new Error('The store has no cheaper week for this account')
}

/** The question for a photo in an app's form. */
async function findPhotoInput() {
  const { data } = await publicationApi.getAppsApi({ selected: true, sortType: CURATED_ORDER })
  // The first app need not ask for a photo, so the search goes on until a form has a `cnet` item.
  for (const app of data.list) {
    const CNetNode = findItem(parseAppDetail(app).completeFormNode, 'cnet')
    if (CNetNode) return { CNetNode, appInfo: { id: app.id } }
  }
  throw new Error('No app wants a photo')
}

/** Copies an app whose form has such a part, and opens the copy for building. */
async function openCopy<Part>(
  findPart: (form: FormItem[]) => Part | undefined,
): Promise<{ draft: FormDraft; part: Part }> {
  const { data } = await publicationApi.getAppsApi({ selected: true, sortType: CURATED_ORDER })
  for (const app of data.list) {
    const { id: appid, shortId, form } = app.resource
    // The part is looked for before anything is copied, so an app that does not fit costs no fork.
    // It is therefore a part of the source app's form, not one read back from the copy.
    const part = findPart(parseForm(form))
    if (!part) continue
    // Forks anew on each call, and nothing here deletes the copy afterwards.
    const copy = await publicationApi.forkApp(app.id, { appid, shortId })
    const { opened } = await openApp(formKind, copy.data.id)
    // A copy that does not open ends the search, since trying the next app would fork once more.
    // The error after the loop is then thrown, as it is when no form has the part.
    if (!opened) break
    const draft = createDraft(formKind, opened)
    // Drafts get this item whichever screen asks, because EditVideoGenPopup is opened with the
    // same kind of draft as the others.
    draft.change(items => addItem(items, { type: 'videoGen' }), 'step')
    return { draft, part }
  }
  throw new Error('No app can be opened for building')
}

async function copyApp() {
  const { data } = await publicationApi.getAppsApi({ selected: true, sortType: CURATED_ORDER })
  const [app] = data.list
  const { id: appid, shortId } = app.resource
  const copy = await publicationApi.forkApp(app.id, { appid, shortId })
  // `data` is the source app as the server sent it, while `id` belongs to the copy.
  return { data: app, id: copy.data.id, userLevel: 1, filterLevel: 1, origin: 'explore' }
}

/**
 * A form without a description, or a description without inputs, gives undefined, which makes
 * `openCopy` go on to the next app.
 */
const openPrompt = () => openCopy(form => findItem(form, 'description')?.inputs[0])

async function openReference() {
  const { draft, part } = await openCopy(form => findItem(form, 'cnet'))
  // The id was found in the source form, so this relies on the copy keeping the ids of its items.
  return { draft, id: part.id }
}

async function drawPhoto(): Promise<File> {
  // Drawn on the spot, so screens that take a file need neither a file picker nor a download: a
  // square PNG of 640 by 640 in one colour.
  const canvas = new OffscreenCanvas(PHOTO_PX, PHOTO_PX)
  const context = canvas.getContext('2d')
  if (context) {
    context.fillStyle = 'coral'
    context.fillRect(0, 0, PHOTO_PX, PHOTO_PX)
  }
  return new File([await canvas.convertToBlob({ type: 'image/png' })], 'photo.png', { type: 'image/png' })
}

/** In place of what a screen would tell its opener. */
const answer = () => void Toast.info('✓')
/**
 * For callbacks typed to return a promise. It resolves to true and does nothing else, so a comment
 * sent from the editor is not posted by it.
 */
const answerYes = async () => true

async function shareApp() {
  // Two ids are in play: `longId` is that of the published entry, `appId` that of the resource
  // inside it. They are not interchangeable.
  const { id, resource, samples } = await findApp()
  return {
    type: 'app' as const,
    shareUrl: location.href,
    longId: id,
    shortId: resource.shortId,
    appId: resource.id,
    imageSrc: samples[0].sampleImg,
  }
}

/** Parameters for screens that open with nothing in them, or not at all, without. */
const EXAMPLES: { [Id in ScreenId]?: () => Promise<Partial<ScreenParams[Id]>> } = {
  [PopupId.TopicDetail]: findTopic,
  [PopupId.TopicApp]: findTopic,
  // This screen gets an id and the next two get the whole post, so only they depend on what
  // `normalizePostResources` returns.
  [PopupId.PostDetail]: async () => ({ postId: (await findPost()).id }),
  [PopupId.PostAction]: async () => ({ post: await findPost() }),
  [PopupId.PostDeleteConfirm]: async () => ({ post: await findPost() }),
  [PopupId.PostEditor]: async () => ({ imageInfo: findResult() }),
  [PopupId.PublishPrivacy]: async () => ({ publishCb: answer, type: 'image' }),
  [PopupId.CommentFactsView]: async () => ({ app: await findApp() }),
  [PopupId.CommentEditor]: async () => {
    const { id: relatedResourceId } = await findApp()
    // The same target goes into the tracking description, with the published entry's id and not
    // the resource's.
    const target = { relatedResourceId, relatedResourceType: RelatedResourceType.Creator }
    return { cacheId: 'test', onSend: answerYes, track: describeComment(target, { origin: 'empty' }) }
  },
  [PopupId.CommentImageSelector]: async () => ({ appId: (await findApp()).id, onSelector: answer }),
  [PopupId.CommentActionSheet]: async () => {
    const { id, user } = await findApp()
    // The comment is made up, but its author is the user of a real app, so the sheet has a profile
    // to work with.
    return {
      comment: { id: '1', content: 'Hello', images: [], user },
      shownContent: 'Hello',
      relatedResource: { id, type: RelatedResourceType.Creator },
      showReport: true,
      onClickReply: answer,
      onDelete: answer,
    }
  },
  [PopupId.PersonalPopup]: async () => ({ user: (await findApp()).user }),
  [PopupId.FollowPopup]: async () => ({ userId: (await findApp()).user?.userId }),
  [PopupId.CancelFollowPopup]: async () => ({ name: 'Robin', confirmCallback: answer }),
  [PopupId.LikeInfo]: async () => ({ username: '', count: 12 }),
  // `getState` reads the user at the moment of the call; later changes of the store do not reach
  // the opened popup through this value.
  [PopupId.UserInfoEditPopup]: async () => ({ userInfo: useUserStore.getState().userState }),
  [PopupId.TermsConsentPopup]: async () => ({ callback: answer }),

  // Only the draft is used here, yet `openPrompt` still forks an app, as it does for the other
  // entries that call it.
  [PopupId.DescriptionEditPopup]: async () => ({ draft: (await openPrompt()).draft }),
  [PopupId.EditVideoGenPopup]: async () => ({ draft: (await openPrompt()).draft, openWay: 'edit' }),
  [PopupId.DescriptionCheckPopup]: async () => {
    const { draft, part } = await openPrompt()
    // `part` was found in the source form, so its id fits the draft only if the copy keeps the ids
    // of its inputs.
    return { draft, itemType: 'description', inputId: part.id, onDelete: answer }
  },
  [PopupId.RemixFormPopup]: async () => ({ draft: (await openPrompt()).draft }),
  [PopupId.RemixGenResult]: async () => ({ draft: (await openPrompt()).draft }),
  [PopupId.RemixPublish]: async () => ({ draft: (await openPrompt()).draft }),
  [PopupId.DesVarDeleteConfirm]: async () => ({ appId: '1', onRemove: answer }),

  [PopupId.RemixEntryPopup]: copyApp,
  [PopupId.editReference]: openReference,
  [PopupId.GenerationsPopup]: openReference,

  [PopupId.AppDetailPage]: async () => ({ pubId: (await findApp()).id }),
  [PopupId.AppDetail]: async () => ({ data: await findApp() }),
  [PopupId.AppAction]: async () => ({ appDetail: await findApp() }),
  [PopupId.AppDeleteConfirmPopup]: async () => ({ appData: await findApp() }),
  [PopupId.AppDetailFeeds]: async () => ({ targetApp: await findApp(), labelId: '' }),
  [PopupId.FilterVideoDetailPopup]: async () => ({ targetApp: await findApp(), labelId: '' }),
  // The form item and the app id come from one lookup, so they belong to the same app; two
  // separate searches could not promise that.
  [PopupId.CNetHistoryPopup]: async () => ({ ...(await findPhotoInput()), changeFormNode: answer }),
  [PopupId.DigitalPopup]: async () => ({ close: answer, onSelect: answer }),
  [PopupId.NFBPopup]: async () => ({ left: 120, top: 240, data: await findApp() }),
  [PopupId.ReportContentPopup]: async () => {
    const { id: pubId, resource } = await findApp()
    // A report names both the resource and the published entry that holds it, so the two ids must
    // not be swapped.
    return { type: ReportResourceType.App, resourceId: resource.id, pubId }
  },

  [PopupId.TaskAction]: async () => ({ imageInfo: findResult(), taskSuccess: true, downloadFunc: answer }),
  [PopupId.VideoResolutionPopup]: async () => ({ imageInfo: findResult() }),
  [PopupId.AiVideoCustomPopup]: async () => ({ imageId: '1', imageUrl: await findPicture() }),
  [PopupId.ReVideoPopup]: async () => ({ imageId: '1', imageUrl: await findPicture() }),
  [PopupId.SoundPickerPopup]: async () => ({ list: createSoundList(), onChange: answer }),
  [PopupId.CustomizeBackground]: async () => ({ imageInfo: findResult() }),
  // Needs both an app from the platform and a finished picture of the tester's; without the
  // picture it throws after the app has been fetched.
  [PopupId.FilterCustomPopup]: async () => ({ app: await findApp(), formNode: [], image: findResult() }),
  [PopupId.Slider]: async () => ({ text: 'Strength', onChange: answer }),
  [PopupId.TextNodeEditor]: async () => ({ onChange: answer }),
  [PopupId.EditTextPopup]: async () => ({ imageId: '1', imageUrl: await findPicture() }),
  [PopupId.CropPopup]: async () => ({
    imageId: '1',
    imageUrl: await findPicture(),
    trackParam: { user_scene: '' },
  }),
  [PopupId.AiBackground]: async () => ({ file: await drawPhoto() }),
  [PopupId.AiBackgroundResult]: async () => ({ traceId: findResult().task.traceId }),
  // The same value that AiBackgroundResult takes as `traceId` is called `trackId` by this screen.
  [PopupId.EmojiAppResult]: async () => ({ trackId: findResult().task.traceId }),
  [PopupId.EmojiResult]: async () => ({ imageInfo: findResult() }),
  [PopupId.AtomicIntroduce]: async () => ({ type: StudioTool.CutOutPro }),
  [PopupId.AtomicError]: async () => ({
    type: StudioTool.CutOutPro,
    file: await drawPhoto(),
    msg: 'Too small',
  }),
  [PopupId.FaceSwapDetailPopup]: async () => ({ faceSwapId: (await findTemplate()).id }),
  [PopupId.FaceSwapGenerate]: async () => ({ templateId: (await findTemplate()).id }),
  [PopupId.FaceSwapDetailBottomTestAPopup]: async () => ({ templateId: (await findTemplate()).id }),
  [PopupId.VideoGalleryFeedPopup]: async () => ({ videoGalleryId: await findGallery(4) }),
  [PopupId.AppGalleryFeedPopup]: async () => ({ appGalleryId: await findGallery(3) }),
  [PopupId.ChatbotDetailPopup]: async () => {
    const { id: chatbotId, type, name, avatar, background, introduction: content } = await findCharacter()
    // The session call takes the character's introduction under the name `content`, hence the
    // renaming above.
    const session = { chatbotId, type, name, avatar, background, content }
    // The screen opens a conversation, not a character, so a session has to be asked for first and
    // its id passed on.
    return { conversationId: (await chatbotApi.createChatbotSession(session)).data.id }
  },
  [PopupId.ChatbotCollection]: async () => {
    const { name: chatbotName, personaId } = await findCharacter()
    return { chatbotName, personaId, onSelect: answerYes }
  },
  // The chooser takes a list, so the one drawn photo is wrapped in an array.
  [PopupId.FaceChooser]: async () => ({ faces: [await drawPhoto()], onChoose: answer }),
  [PopupId.OnceStepImageEditor]: async () => ({ type: StudioTool.CutOutPro, file: await drawPhoto() }),

  [PopupId.Share2AppPopup]: shareApp,
  [PopupId.GenPosterPopup]: shareApp,
  [PopupId.GenPosterPopup2]: async () => ({ ...(await shareApp()), popupId: PopupId.GenPosterPopup2 }),
  [PopupId.DownloadPopup]: async () => ({ onClickNoWM: answer, onClickWM: answer }),
  [PopupId.ImageViewer]: async () => ({ src: await findPicture() }),
  [PopupId.VideoViewer]: async () => ({ src: await findPicture() }),
  [PopupId.GestureGuidancePopup]: async () => ({ type: 'task' }),

  [PopupId.DeleteConfirm]: async () => ({ title: 'Delete?', content: 'Only a test', onDelete: answer }),
  // Frames this site's own origin, so the example needs no outside address.
  [PopupId.IFramePopup]: async () => ({ src: location.origin, title: 'A page' }),
  [PopupId.R18ConfirmPopup]: async () => ({ onConfirm: answer, onReject: answer }),
  [PopupId.AiVideoGuidePopup]: async () => ({ handleButtonClick: answer }),
  [PopupId.Onboarding]: async () => ({ onboardingApps: [{ app: await findApp() }] }),
  [PopupId.OnboardingGenerateLoading]: async () => {
    // Fetched once and used twice, so that the background and the poster are the same picture.
    const picture = await findPicture()
    return { backgroundImage: picture, videoPoster: picture }
  },

  // ScreenPanel spreads the tester's choice over both values, so they count only for a caller that
  // passes the example on unchanged.
  [PopupId.SubscriptionHalfScreenPopupSVIP]: async () => ({
    type: PaywallReason.TaskPending,
    infoType: PaymentLocation.generate,
  }),
  [PopupId.PaidRetentionPopup]: async () => expectCheaperWeek(),
  [PopupId.OldUserPayGuide]: async () => findOffer(),
  // `type: undefined` is needed: ScreenPanel puts the paywall reason under `type` for all screens,
  // and for this one the example is spread over it. Without the key that reason would get through.
  [PopupId.UpgradeToAnnualPopup]: async () => ({ ...findOffer(), type: undefined }),
  [PopupId.PricingPageImageGallery]: async () => ({ type: 'NO_WATERMARK' }),
  [PopupId.BalanceWarningPopup]: async () => {
    // The default stands in when the state has no `userId`; it applies to undefined but not to
    // null.
    const { userId = '' } = useUserStore.getState().userState
    return { setting: (await developerApi.getBalanceWarning(userId)).data, onSaved: answer }
  },
  [PopupId.CancelKeepSubscriptionPopup]: async () => ({ formattedDate: '2027-05-01', cancelPlan: answer }),
  [PopupId.PaymentPagePopup]: async () => ({
    productInfo: useCreditsStore.getState().subscribeList_svip[0],
    appOrigin: AppOrigin.ORVO_WEB,
  }),
}

/** Believable parameters for a screen, where it needs any. */
export async function findExample(id: PopupId): Promise<object> {
  // A screen without an entry gets an empty object: the optional call gives undefined and `??`
  // replaces it. Errors from a maker are not caught here and go to the caller, which can show
  // their message.
  return (await EXAMPLES[id as ScreenId]?.()) ?? {}
}
