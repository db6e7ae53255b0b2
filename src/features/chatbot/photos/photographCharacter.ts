/*
 * Requests pictures of a chat character, either new ones from an app and an optional wish or a
 * failed one again. Both ways check the credits first and end in start, which begins the run and
 * notes where it was asked for. A new picture also needs its app loaded, whose form is filled in
 * here without the user seeing it and then validated like any other. The results are booleans,
 * since the messages and the paywall have already been shown by then.
 */
import { hasCredits } from '#/account/hasCredits'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { type FunctionType, PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { tracker } from '#/analytics/tracker'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { type Run, startRun } from '#/domain/runs/start/startRun'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ChatbotMessage } from '#/foundation/api/records/chats'
import type { Id, Path, TraceId } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { chatVisits } from '../store/chatVisits'

const CHECKS = {
  validFormReady: true,
  validCnetReady: true,
  validFormEmpty: true,
  validGroupPhotoReady: true,
  validGroupCnetReady: true,
}

interface PhotoWish {
  /** The app that makes the picture, by its short id or that of its publication. */
  appId: Id
  /** The character as it is known in this conversation. */
  avatar: Path
  /** What is to be seen, for apps that take words. */
  prompt?: string
  /** Where the picture is to appear: in a message that offers it, or in a new one. */
  target: Pick<ChatbotMessage, 'conversationId'> & { id?: Id }
}

/** Where a picture of a character is asked for, for its events and the paywall. */
export interface PhotoPlace {
  location1: string
  location2: string
  chatbot_id: Id
  functionType: FunctionType
}

/**
 * Only puts the place together, without sending an event. The chatbot's id comes from the visit,
 * so the entry into the chat must have been noted before.
 */
export const photoPlace = (chatId: Id, location2: string, functionType: FunctionType): PhotoPlace => ({
  location1: 'chatbot',
  location2,
  chatbot_id: chatVisits.get(chatId).chatbot_id,
  functionType,
})

/** To be called when the user presses. */
export function enterPhotoPlace(chatId: Id, location2: string, functionType: FunctionType): PhotoPlace {
  const place = photoPlace(chatId, location2, functionType)
  // The function type matters to the paywall only and is kept out of the event.
  const { functionType: _, ...locations } = place
  tracker.action.generate_intention({
    ability_name: 'chatbot',
    object_type: 'image',
    generate_location: 'create',
    origin: 'chatbot',
    ...locations,
    ...searchProps(false),
  })
  return place
}

/** Answers whether the picture is being made. The user knows why, if it isn't. */
export async function photographCharacter(
  { appId, avatar, prompt, target }: PhotoWish,
  place: PhotoPlace,
): Promise<boolean> {
  const { functionType, ...locations } = place
  // Sent before the credits are checked, so presses that end at the paywall are counted too.
  tracker.action.generate_button_click({
    generate_location: 'create',
    origin: 'none',
    ability_name: 'chatbot',
    object_type: 'image',
    button_type: 'normal',
    short_id: '',
    app_id: '',
    trace_info: '',
    ...locations,
    credit: 1,
    multiple: 1,
    ...searchProps(false),
  })
  if (!mayPay(place)) return false

  const detail = await loadApp(appId)
  if (!detail) return false
  const { resource: app } = detail.appDetailData
  // The avatar and the wish take the place of what a user would otherwise enter, so this must come
  // before the validation.
  const formNode = fillIn(deriveConsumeItems(detail.completeFormNode), avatar, prompt)
  const problem = validateGenerateForm(false, formNode, CHECKS)
  if (problem) {
    Toast.info(i18n.get(problem.text))
    tracker.action.generate_failure({
      task_period: 'before_task',
      failure_reason: 'chatbot',
      app_id: app.id,
    })
    return false
  }
  // The id and the version are those of the loaded app. The appId passed in may be a short id or
  // that of a publication, which is also why isOurs below compares with app.id.
  const body = {
    ...toGenerateParams(groupByType(formNode)),
    appId: app.id,
    versionId: app.versionId,
    newDag: true as const,
  }
  return start(
    {
      request: () => answerTrace(chatbotApi.chatbotIntentImageGenerate(body, avatar, target)),
      isOurs: ({ images }) => images[0]?.appId === app.id,
    },
    place,
  )
}

/** Makes a picture that did not turn out once more, from the same wish. */
export async function photographAgain(message: ChatbotMessage, place: PhotoPlace): Promise<boolean> {
  if (!mayPay(place)) return false
  return start(
    {
      request: () => answerTrace(chatbotApi.chatbotIntentImageRegenerate(message)),
      // No app is loaded on this path that a run could be compared with, so none is claimed.
      isOurs: () => false,
    },
    place,
  )
}

/**
 * The place is noted before the paywall opens. False means that the paywall is showing and the
 * caller must stop; nothing resumes the request after a purchase.
 */
function mayPay({ functionType, location1, location2 }: PhotoPlace): boolean {
  if (hasCredits('generate')) return true
  purchaseReason.notePlace({ location1, location2 })
  openPurchasePopup(PaymentLocation.generate, functionType)
  return false
}

async function loadApp(appId: Id) {
  try {
    const reply = await publicationApi.getUserApplication(appId, undefined, false)
    if (reply.code === 0 && reply.data) return parseAppDetail(reply.data)
    // A reply with an error code or without data takes the same way as a failed request: it is
    // logged, shown to the user and answered with undefined.
    throw reply
  } catch (reason) {
    logger.error(LogCategory.GENERATE, 'The app for a picture of a character could not be loaded', reason)
    Toast.error(errorText(reason))
    return undefined
  }
}

/** The character stands where a photo is asked for, the wish where words are. */
function fillIn(items: FormItem[], avatar: Path, prompt?: string): FormItem[] {
  // Splits the path behind its last slash: "a/b/face.png" gives end 4, the name "face.png" and the
  // path "a/b/". Without a slash end is 0, so the whole is the name and the path is empty.
  const end = avatar.lastIndexOf('/') + 1
  const photo = { imgData: avatar.slice(end), path: avatar.slice(0, end) }
  // Returns new items and leaves the given ones unchanged. Each item of type cnet gets the
  // character, each description the wish. Without a wish the descriptions keep the app's own
  // words.
  return items.map(item => {
    if (item.type === 'cnet') return { ...item, ...photo }
    if (item.type !== 'description' || !prompt) return item
    // A description with inputs takes the wish as the value of its first one, and the others stay
    // as they are. Without inputs, the wish replaces its whole text.
    const [first, ...others] = item.inputs
    return first
      ? { ...item, inputs: [{ ...first, userValue: prompt }, ...others] }
      : { ...item, text: prompt }
  })
}

async function answerTrace(request: Reply<{ traceId: TraceId }>): Reply<TraceId> {
  const reply = await request
  // Lifts the trace id to the place of the data, as the run expects it. The code and the other
  // fields stay, so a failed reply is still recognized as one, with undefined as its data.
  return { ...reply, data: reply.data?.traceId }
}

/**
 * The last step of both ways. The context can be noted only now, because it is kept by task and
 * the task is not known before the run has started.
 */
async function start(run: Run, { location1, location2, chatbot_id }: PhotoPlace): Promise<boolean> {
  const { task } = await startRun(run)
  if (!task) return false
  taskContexts.note(task, { location1, location2, chatbot_id })
  return true
}
