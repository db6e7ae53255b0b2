import { useUserStore } from '#/account/useUserStore'
import type { Publication } from '#/foundation/api/records/apps'
import type { LoginReply } from '#/foundation/api/records/people'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import { authEvents } from '#/foundation/events/authEvents'
import type { ApiExchange } from '#/foundation/net/ApiExchange'
import { platform } from '#/foundation/platform/platform'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { loggingEvent } from './loggingEvent'
import { tracker } from './tracker'
import { NativeAdEvent, reportNativeAdEvent, reportSignUp } from './visitor/AdConversions'
import { updateChannel } from './visitor/marketingChannel'

/** Gives the new user time to arrive in the store. */
const REGISTRATION_DELAY_MS = 2000

const EMAIL_REGISTRATION = '/api/user/v1/accounts/email'
const EMAIL_LOGIN = '/api/user/v1/accounts/email/login'
/** These sign in, or make the account where there is none. */
const SIGN_IN_METHODS: Record<string, string> = {
  [EMAIL_REGISTRATION]: 'email',
  [EMAIL_LOGIN]: 'email',
  '/api/user/v1/accounts/google/login': 'google',
  '/api/user/v1/accounts/facebook/login': 'facebook',
  '/api/user/v1/accounts/phone/login': 'phone',
  '/api/user/v1/accounts/tourist/login': 'tourist',
}
const GENERATE_TYPES: Record<string, string> = {
  '/api/resources/v1/images/test': 'test',
  '/api/resources/v1/images/generate': 'generate',
}
/** A short id holds a digit; a word there names a list. */
const PUBLICATION_DETAIL = /^\/api\/community\/v1\/publications\/(?![a-z]+$)(?:[a-z\d]{4,6}|\d+)$/i

type SignIn = Partial<LoginReply> | null

function reportSignIn(type: 'login' | 'sign_up', method: string, signIn: SignIn): void {
  const pre_user_id = useUserStore.getState().getUserId()
  const user_id = signIn?.userId ?? ''
  const is_visitor = signIn?.tourist ?? false

  if (type === 'sign_up') {
    const today = new Date().toISOString().slice(0, 10)
    keepText(localStorage, STORAGE_KEYS.LAST_LOGIN_DATE + user_id.slice(-5), today)
    reportSignUp()
    if (encryptedSessionStorage.getItem(SESSION_KEYS.INVITE)) void loggingEvent('referral_link_success')
    void loggingEvent('register', { method, user_id, is_visitor })
  } else {
    void loggingEvent('autologin', { user_id, method, is_visitor })
  }
  if (method !== 'tourist')
    void loggingEvent('registration_pop_up', { method, user_id, isregister: 'register' })
  if (type === 'login') authEvents.emit('loggedIn', { userId: user_id })
  const visitor_bind = signIn?.newBind ?? false
  void loggingEvent('login_success', { type, method, pre_user_id, visitor_bind, is_visitor })
  updateChannel(window.location.search, true)
}

function trackSignInReply(url: string, signIn: SignIn): void {
  const method = SIGN_IN_METHODS[url]
  // A code says that nobody was signed in: the e-mail is unknown, or the guest can't be bound.
  if (!method || signIn?.code) return
  if (signIn?.register || url === EMAIL_REGISTRATION) {
    setTimeout(reportSignIn, REGISTRATION_DELAY_MS, 'sign_up', method, signIn)
    return
  }
  reportNativeAdEvent(NativeAdEvent.SignUp)
  // The e-mail sign-in never makes an account and does not say so.
  if (signIn?.register !== false && url !== EMAIL_LOGIN) return
  reportSignIn('login', method, signIn)
  if (signIn?.isLoginFromFreeze) tracker.action.stop_account_delete({})
}

function trackWebGenerateClick(type: string, request: unknown): void {
  const body = request as { preference?: unknown; appId?: string } | undefined
  if (platform.isPhone || body?.preference !== undefined) return
  void loggingEvent('generate_button_click', { type, appId: body?.appId })
}

type Traced = { aiRecTraceInfo?: string }
type Resource = { resource: Traced }
type Recommendations = {
  list?: Resource[]
  appInfo?: { list?: Resource[] }
  recommends?: Traced[]
  resourceList?: Resource[]
}

const resources = (items: Resource[] = []) => items.map(({ resource }) => resource)

/** Where the recommended apps stand in a reply, by the beginning of its path. */
const RECOMMENDATIONS: [path: string, find: (data: Recommendations) => Traced[]][] = [
  ['/api/community/v1/publications/applications', data => resources(data.list)],
  ['/api/community/v2/search', data => resources(data.appInfo?.list)],
  ['/api/resources/v2/images/generate-similar-style-recommend', data => data.recommends ?? []],
  ['/api/community/v1/publications/like-recommends', data => resources(data.resourceList)],
]

/** Writes the id of the request into the apps that it recommended, unless they bring their own trace. */
function stampTraceInfo({ url, headers, body }: ApiExchange): void {
  const find = RECOMMENDATIONS.find(([path]) => url.startsWith(path))?.[1]
  if (!find || !body.data) return
  const traceInfo = JSON.stringify({ requestId: headers.get('x-request-id') ?? undefined })
  try {
    for (const app of find(body.data as Recommendations)) app.aiRecTraceInfo ||= traceInfo
  } catch (error) {
    console.error('interceptHomePage error:', error)
  }
}

/**
 * Reports what no screen does: visits, registrations, sign-ins and desktop runs, as the server's replies show
 * them. Recommended apps get the trace by which later events name the recommendation.
 */
export function nonBusinessEventTracker(exchange: ApiExchange): void {
  const { method, url, body, data: request, isUnseen } = exchange
  const isVisit = method === 'GET' && !isUnseen && PUBLICATION_DETAIL.test(url)
  if (isVisit) serviceHooks.reportAppVisit(body.data as Publication)
  stampTraceInfo(exchange)
  trackSignInReply(url, body.data as SignIn)
  const generateType = GENERATE_TYPES[url]
  if (generateType) trackWebGenerateClick(generateType, request)
}
