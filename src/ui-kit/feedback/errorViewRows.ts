/*
 * Tells by `ErrorViewType` what an empty or failed view shows: a picture, texts and perhaps a
 * button. The rows are plain data, with text keys in place of translated words and actions
 * described in place of functions, so whoever reads a row has to translate and act on it. Two
 * helpers are spread into rows to keep a button's text and its action together. A type may have no
 * row, so a lookup can give undefined.
 */
import { brandResources } from '#/foundation/config/brandResources'
import type { TextKey } from '#/foundation/i18n/i18n'
import type { ButtonType } from '#/ui-kit/controls/Button'
import { ErrorViewType } from './ErrorViewType'

/** What the button of a row does, unless the caller brings an action of its own. */
type ErrorViewAction =
  /** Leaves a dead end: closes every popup and loads this path. */
  | { leaveTo: string }
  /** Opens the paywall; after a purchase the failed task's screen closes if asked for. */
  | { upgrade: true; closesTask: boolean }

/**
 * The picture is the one thing that a row must have; a reader has to cope with the lack of any
 * other field.
 */
interface ErrorViewRow {
  /** Its address. */
  image: string
  /**
   * Missing in `SOUNDPICK_EMPTY` and `GENERATIONS_EMPTY`, which have a `desc` alone.
   */
  title?: TextKey
  desc?: TextKey
  /**
   * May stand without an `action`, as in `MESSAGE_CHAT_EMPTY` and `COMMENT_EMPTY`: the row then
   * gives the button its words, and what a press does has to come from the caller.
   */
  buttonText?: TextKey
  /**
   * Set by `upgrade` alone; rows made with `keepExploring` leave the choice of a type to the
   * reader.
   */
  buttonType?: ButtonType
  /**
   * The two kinds share no field, so tell them apart by the presence of `leaveTo` or `upgrade`
   * before reading `closesTask`.
   */
  action?: ErrorViewAction
}

/**
 * For `TOPIC_EMPTY`, '/tag' becomes `{ leaveTo: '/tag' }` beside the button's text. `satisfies`
 * checks the fields and keeps the text key a literal; widened to string, it wouldn't fit `TextKey`
 * once spread into a row.
 */
const keepExploring = (path: string) =>
  ({
    buttonText: 'TopicDetail_DeletedPage_Button',
    action: { leaveTo: path },
  }) satisfies Partial<ErrorViewRow>

/**
 * `Task_Orvo_Error` and `Task_VideoGen_Error` pass true, so a purchase may close the failed task's
 * screen. `Task_VideoGen_NSFW_Error` passes false: the same button, but the screen stays. Here
 * `satisfies` also keeps `upgrade` the literal true that the action's type demands, where a plain
 * object would widen it to boolean.
 */
const upgrade = (closesTask: boolean) =>
  ({
    buttonText: 'CreditsPlan_Upgrade_Action',
    buttonType: 'primary',
    action: { upgrade: true, closesTask },
  }) satisfies Partial<ErrorViewRow>

/** Types without a row are drawn from the server's code. */
export const ERROR_VIEW_ROWS: Partial<Record<ErrorViewType, ErrorViewRow>> = {
  [ErrorViewType.SEARCH_EMPTY]: {
    image: brandResources.image.Pemby_Search_Empty,
    title: 'Search_Empty_Placeholder',
  },
  [ErrorViewType.POST_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'Profile_Post_Empty_Placeholder',
  },
  [ErrorViewType.CREATOR_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'Common_App_Empty_Placeholder',
  },
  [ErrorViewType.LIKE_EMPTY]: {
    image: brandResources.image.Pemby_Liked_Empty,
    title: 'Profile_Likes_Empty_Placeholder',
  },
  [ErrorViewType.DRAFTS_EMPTY]: {
    image: brandResources.image.Pemby_Task_Empty,
    title: 'Profile_Creations_Empty_Placeholder',
  },
  [ErrorViewType.TOPIC_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'TopicDetail_DeletedPage_Title',
    desc: 'TopicDetail_DeletedPage_Description',
    ...keepExploring('/tag'),
  },
  [ErrorViewType.TOPIC_APP_EMPTY]: { image: brandResources.image.Pemby_App_Empty, title: 'App_Unvaliable' },
  [ErrorViewType.CREATOR_DETAIL_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'App_Unvaliable',
  },
  [ErrorViewType.CREATOR_DETAIL_PAGE_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'App_Unvaliable',
    ...keepExploring('/'),
  },
  [ErrorViewType.FOLLOE_EMPTY]: {
    image: brandResources.image.Pemby_Liked_Empty,
    title: 'Profile_Creations_Empty_Placeholder',
  },
  [ErrorViewType.MESSAGE_EMPTY]: {
    image: brandResources.image.Pemby_Message_Empty,
    title: 'Message_Empty_Text',
  },
  [ErrorViewType.MESSAGE_CHAT_EMPTY]: {
    image: brandResources.image.Pemby_Message_Empty,
    title: 'Chatbot_Message_Empty_Title',
    buttonText: 'Chatbot_Message_Empty_Action',
  },
  [ErrorViewType.COMMENT_EMPTY]: {
    image: brandResources.image.Pemby_Comment_Empty,
    title: 'Comment_Empty_Text',
    buttonText: 'Comment_Empty_Btn_Text',
  },
  [ErrorViewType.Follow_Apps_EMPTY]: {
    image: brandResources.image.Pemby_Message_Empty,
    title: 'Follow_Empty_Text',
  },
  [ErrorViewType.HISTORY_POPUP_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'CreationHistory_Empty_Text',
  },
  [ErrorViewType.FACE_SWAP_DETAIL_PAGE_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'FaceSwap_Empty_Text',
    ...keepExploring('/faceswap'),
  },
  [ErrorViewType.FACE_SWAP_List_PAGE_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'FaceSwap_VideoList_Empty_Text',
  },
  [ErrorViewType.ACTIVITY_SUBMIT_EMPTY]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'Creator_Event_Nofilter1',
    desc: 'Creator_Event_Nofilter2',
  },
  [ErrorViewType.Profile_Post_Empty]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'Profile_Post_Empty_Placeholder',
    desc: 'Profile_Post_Empty_Subtitle_Placeholder',
  },
  [ErrorViewType.Profile_Creator_Empty]: {
    image: brandResources.image.Pemby_App_Empty,
    title: 'Profile_Creators_Empty_Placeholder',
    desc: 'Profile_Creators_Empty_Subtitle_Placeholder',
  },
  [ErrorViewType.Profile_Like_Empty]: {
    image: brandResources.image.Pemby_Liked_Empty,
    title: 'Profile_Likes_Empty_Placeholder',
    desc: 'Profile_Likes_Empty_Subtitle_Placeholder',
  },
  [ErrorViewType.Profile_Drafts_Empty]: {
    image: brandResources.image.Pemby_Task_Empty,
    title: 'Profile_Creations_Empty_Placeholder',
    desc: 'Profile_Creations_Empty_Subtitle_Placeholder',
  },
  [ErrorViewType.Discover_Like_Empty]: {
    image: brandResources.image.Pemby_Liked_Empty,
    title: 'Discover_Likes_Empty_Title',
    desc: 'Discover_Likes_Empty_Desc',
  },
  [ErrorViewType.Task_Orvo_Error]: {
    image: brandResources.image.Pemby_Task_Fail,
    title: 'ResultPage_Error_Placeholder',
    ...upgrade(true),
  },
  [ErrorViewType.Task_NSFW_Error]: {
    image: brandResources.image.Pemby_Task_Nsfw,
    title: 'ResultPage_NSFW_Placeholder',
  },
  [ErrorViewType.Task_Faceswap_Error]: {
    image: brandResources.image.Pemby_Task_Fail,
    title: 'FaceSwap_Error_Placeholder',
  },
  [ErrorViewType.Task_VideoGen_Error]: {
    image: brandResources.image.Pemby_Task_Fail,
    title: 'Generate video_Fail',
    ...upgrade(true),
  },
  [ErrorViewType.Task_VideoGen_NSFW_Error]: {
    image: brandResources.image.Pemby_Task_Nsfw,
    title: 'Generate video_Fail',
    ...upgrade(false),
  },
  [ErrorViewType.Task_VideoOverTime_Error]: {
    image: brandResources.image.Pemby_Task_Fail,
    title: 'Tasks_500+_Hint',
  },
  [ErrorViewType.EMOJI_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'Emojis_Empty_Placeholder',
  },
  [ErrorViewType.IDPHOTO_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'IDPhotos_Empty_Placeholder',
  },
  [ErrorViewType.BACKGROUND_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'Background_Image_Empty_Placeholder',
  },
  [ErrorViewType.DRESSUP_EMPTY]: {
    image: brandResources.image.Pemby_Post_Empty,
    title: 'DressUp_Empty_Placeholder',
  },
  [ErrorViewType.SOUNDPICK_EMPTY]: {
    image: brandResources.image.Pemby_Search_Empty,
    desc: 'Sound_Empty_Desc',
  },
  [ErrorViewType.GENERATIONS_EMPTY]: {
    image: brandResources.image.Pemby_Task_Empty,
    desc: 'Remix_OrvoGeneration_Tip',
  },
}

/**
 * Belongs to no type and stands outside the table, so looking up a type never yields it; it has to
 * be chosen by name. It has no button, and its picture is the one that failed tasks use.
 */
export const FALLBACK_ROW: ErrorViewRow = {
  image: brandResources.image.Pemby_Task_Fail,
  title: 'Build_Something_Wrong_Toast',
}
