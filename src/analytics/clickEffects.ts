/*
 * Maps each marker class to what a click on it records. Small builders make the effects: some
 * change the logging context in memory, some also write to storage for later page loads, others
 * send an event directly. The click tracker runs the effects of an element's classes in the
 * capture phase, before the element's own handlers, so a login or paywall opened by the click
 * already finds its place recorded. Credits and sign-in are therefore looked up at the click, not
 * when the table is built.
 */
import { hasCredits } from '#/account/hasCredits'
import { useUserStore } from '#/account/useUserStore'
import { TrackClickClass } from '#/foundation/markers'
import { encryptedLocalStorage, encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { updateLogging } from './context/loggingContext'
import { loggingEvent } from './loggingEvent'

/**
 * 30 days of 86,400 seconds.
 */
const MONTH_S = 2_592_000

type Effect = () => void

/**
 * Runs the effects in the order given; if one throws, those after it are skipped.
 */
const all =
  (...effects: Effect[]): Effect =>
  () => {
    for (const effect of effects) effect()
  }

/**
 * Lives in the logging context alone, unlike the values that `store` also writes.
 */
const location =
  (name: string): Effect =>
  () =>
    updateLogging({ location: name })

/**
 * Pairs a member of the logging context with its storage key. The keys of this object are also the
 * type of `member`, so a new stored value starts with an entry here.
 */
const STORED = {
  origin: STORAGE_KEYS.ORIGIN,
  rankLocation: STORAGE_KEYS.RANK_LOCATION,
  userLocation: STORAGE_KEYS.USER_LOCATION,
  subscribeLocation: STORAGE_KEYS.SUBSCRIBE_LOCATION,
}

/** A value that later page loads start from. */
function store(member: keyof typeof STORED, name: string): void {
  // Memory serves the events of this page; the storage below serves the next load, for up to a
  // month.
  updateLogging({ [member]: name })
  encryptedLocalStorage.setItem(STORED[member], name, MONTH_S)
}
/**
 * Puts off `store` until the click. Calling `store` directly in the table would write while the
 * module loads.
 */
const stored =
  (member: keyof typeof STORED, name: string): Effect =>
  () =>
    store(member, name)
const origin = (name: string) => stored('origin', name)

/** Only who lacks the credits for it is led to a purchase by this click. */
const subscribeUnlessPaid =
  (action: 'generate' | 'optimize'): Effect =>
  () => {
    // With enough credits the earlier place stays. After a click on the top button, a generate
    // click leaves `'top'` for who can pay and sets `'generate'` for who cannot.
    if (!hasCredits(action)) store('subscribeLocation', action)
  }

/** From where an app is opened, if not from a tab of the home page. */
const currentTab =
  (name: string): Effect =>
  () =>
    encryptedSessionStorage.setItem(SESSION_KEYS.CURRENT_TAB, name)

/** The visit that follows names the label whose apps are shown. */
const fromLabel: Effect = () => void keepText(sessionStorage, SESSION_KEYS.APP_DETAIL_LABEL, 'label')

/**
 * The second parameter hides the `currentTab` builder above; in here it is plain text. The two
 * names can differ, as in `'block'` and `'collection'`.
 */
const appTab =
  (tab: string, currentTab: string): Effect =>
  () => {
    // Set first, so the context already names the new tab when the event is made.
    updateLogging({ tab })
    void loggingEvent('app_tab', { tab, currentTab })
  }

/**
 * Changes no context: the chosen order is told by the event alone.
 */
const sortSwitch =
  (sort: string): Effect =>
  () =>
    void loggingEvent('sortmode_switch', { sort })

/** What a click on, or in, an element with the class tells. */
export const CLICK_EFFECTS: Record<TrackClickClass, Effect> = {
  [TrackClickClass.LOGIN_TOP]: all(location('top'), origin('none')),
  [TrackClickClass.LOGIN_GENERATE]: location('generate'),
  [TrackClickClass.LOGIN_OPTIMIZE]: location('optimize'),
  [TrackClickClass.LOGIN_PIC_LIKE]: location('pic_like'),
  [TrackClickClass.LOGIN_DOWNLOAD]: location('download'),
  [TrackClickClass.LOGIN_RESULT_SAVE]: location('result_save'),
  [TrackClickClass.LOGIN_FORK]: location('fork'),
  // The sign-in state is read at each click, so closing the window after a completed login reports
  // nothing.
  [TrackClickClass.LOGIN_ENTER_CLOSE]: () => {
    if (useUserStore.getState().getIsLogin()) return
    // Nobody is signed in at this point, hence the blank `user_id`.
    void loggingEvent('registration_pop_up', { user_id: '', isregister: 'close' })
  },
  [TrackClickClass.LOGIN_DIGITAL]: location('digital'),
  [TrackClickClass.LOGIN_API]: location('use_api'),
  [TrackClickClass.API_PAGE_LOGIN]: location('api_page'),
  [TrackClickClass.PLAY_BUTTON]: location('play'),

  [TrackClickClass.APP_COLLECTION_BLOCK]: appTab('block', 'collection'),
  [TrackClickClass.APP_IMAGES]: appTab('images', 'image'),
  [TrackClickClass.APP_ALL_APPS_SORT]: appTab('sort', 'app'),
  [TrackClickClass.APP_POPULAR]: sortSwitch('popular'),
  [TrackClickClass.APP_MOST_RUN]: sortSwitch('most_run'),
  [TrackClickClass.APP_NEW]: sortSwitch('new'),

  [TrackClickClass.EASY_TRY]: all(origin('play'), currentTab('play')),
  [TrackClickClass.EASY_TRY_GENERATE]: all(origin('play'), currentTab('play'), location('generate')),
  [TrackClickClass.BUILD_APP]: origin('none'),
  [TrackClickClass.USER_PAGE_APP]: all(origin('profile'), currentTab('profile')),
  [TrackClickClass.TASK_APP_NAME]: origin('task_app_name'),
  [TrackClickClass.APP_IMAGE_MORE]: origin('images_edit_more'),
  [TrackClickClass.APP_IMAGE_NAME]: origin('images_app_name'),
  [TrackClickClass.APP_IMAGE_CREATE]: origin('images_detail'),
  [TrackClickClass.APP_CARD]: all(origin('apps_card'), fromLabel),
  [TrackClickClass.APP_RUN]: all(origin('apps_run'), fromLabel),
  [TrackClickClass.COLLECTION_RUN]: origin('collection_run'),
  [TrackClickClass.COLLECTION_CARD]: origin('collection_card'),
  [TrackClickClass.COLLECTION_DETAIL_RUN]: origin('collection_more_run'),
  [TrackClickClass.COLLECTION_DETAIL_CARD]: origin('collection_more_card'),
  [TrackClickClass.APP_SEARCH]: origin('search_result'),
  [TrackClickClass.RANK_BANNER_APP]: all(origin('creator_app_rank'), currentTab('rank')),
  [TrackClickClass.RANK_PAGE_APP]: origin('creator_app_rank_more'),

  [TrackClickClass.RANK_APPS]: stored('rankLocation', 'popular_apps'),
  [TrackClickClass.RANK_CREATOR]: stored('rankLocation', 'popular_creator'),
  [TrackClickClass.RANK_BANNER_USER]: stored('userLocation', 'rank_banner'),
  [TrackClickClass.RANK_PAGE_USER]: stored('userLocation', 'rank_page'),
  [TrackClickClass.SUBSCRIBE_TOP]: stored('subscribeLocation', 'top'),
  [TrackClickClass.SUBSCRIBE_GENERATE]: subscribeUnlessPaid('generate'),
  [TrackClickClass.SUBSCRIBE_OPTIMIZE]: subscribeUnlessPaid('optimize'),
  [TrackClickClass.SUBSCRIBE_UPGRADE]: stored('subscribeLocation', 'upgrade'),

  // Opening and closing share one event name and differ by `state`: the text `'1'` for open,
  // `'-1'` for close. The entrance button follows the same scheme under its own name.
  [TrackClickClass.TASKLIST_OPEN]: () => void loggingEvent('tasklist_click', { state: '1' }),
  [TrackClickClass.TASKLIST_CLOSE]: () => void loggingEvent('tasklist_click', { state: '-1' }),
  [TrackClickClass.TASK_BUTTON_TO_OPEN]: () => void loggingEvent('tasklist_entrance_click', { state: '1' }),
  [TrackClickClass.TASK_BUTTON_TO_CLOSE]: () => void loggingEvent('tasklist_entrance_click', { state: '-1' }),
  // The arrow keeps the event from being sent while the table is built, and `void` drops the
  // result, as the click does not wait for it.
  [TrackClickClass.BUILD_BANNER]: () => void loggingEvent('banner_click'),
  [TrackClickClass.CHANGE_BUTTON]: () => void loggingEvent('change'),
  [TrackClickClass.CLICK_CREATOR_BONUS]: () => void loggingEvent('creator_bonus_click'),
  [TrackClickClass.CLICK_TO_TOP]: () => void loggingEvent('back_to_top'),
  [TrackClickClass.PWA_INSTALL_NOW]: () => void loggingEvent('install_now'),
  // The origin is fixed here, so the class fits this one dialog; another dialog would need a class
  // of its own to be told apart.
  [TrackClickClass.NEW_FEATURE_CONFIRM]: () =>
    void loggingEvent('new_feature_confirm', { origin: 'build_upgrade_modal' }),
}
