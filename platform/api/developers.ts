/*
 * Lets a user manage API keys, look up what they used and paid, and lets programs start runs and
 * ask for their results with such a key. The two halves meet in world.apiCalls: the generate route
 * adds a row for a started run or a refusal, and the key list, the statistics, the log, the export
 * and the dashboard are worked out from those rows on request. Payments are likewise derived from
 * paid orders and the current prices. Routes on open take callers who aren't signed in; the ones
 * for programs find the user through the key instead.
 */
import { randomBytes } from 'node:crypto'
import type {
  ApiAction,
  ApiKeyRecord,
  BalanceWarningSetting,
  InvoiceData,
  PaymentDashboard,
  PaymentRecord,
  UsageRecord,
  UsageStatistics,
} from '#/foundation/api/records/developers'
import type { ApiCallRow, OrderRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { findPrice } from '../runs/findPrice'
import { orderRun } from '../runs/runApp'
import { startTask } from '../runs/tasks'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { findApp, findPublished } from '../show/showApp'
import { showTask } from '../show/showImage'
import { listBuckets } from '../users/rights'
import { dateText } from '../util/clock'
import { createSpreadsheet } from '../util/createSpreadsheet'
import { isRecord } from '../util/isRecord'

/**
 * Checked before a key is added: with four keys a user gets a fifth, with five the request is
 * refused.
 */
const MAX_KEYS = 5
/**
 * Letters, digits, underscores, spaces, dots and hyphens, up to 80 of them. A name with a slash, a
 * quote or an accent doesn't match, and the export then falls back to its own file name.
 */
const FILE_NAME = /^[\w .-]{1,80}$/

/** Programs write their inputs alike for both kinds of apps; a workflow is run with one list of them. */
function toWorkflowBody({ cnet, description, ...body }: Record<string, unknown>): Record<string, unknown> {
  // Both lists have to be there for the conversion. Otherwise a nodeParam that the program wrote
  // itself stays as it came.
  if (!Array.isArray(cnet) || !Array.isArray(description)) return body
  // Photos come before texts, and entries that aren't objects are dropped, because the next step
  // takes them apart.
  const inputs = [...cnet, ...description].filter(isRecord)
  // An input with a value is a text, even an empty one; without a value it is a picture. So id 7
  // with the value cat gets the param {"text":"cat"}, while a picture gets imageUrl and path, of
  // which JSON.stringify leaves out the undefined one.
  const nodeParam = inputs.map(({ id, value, imageUrl, path }) => ({
    id,
    param: JSON.stringify(value === undefined ? { imageUrl, path } : { text: value }),
  }))
  // Comes last, so the converted list replaces a nodeParam that was sent along with the two lists.
  return { ...body, nodeParam }
}

/** What was bought, for people: the names of products for developers are for programs. */
function describeSale({ product, price }: NonNullable<ReturnType<typeof findPrice>>): string {
  if (!product.name.startsWith('api-')) return product.name
  // One-time purchases have no interval to name, so they must be handled before the line below,
  // where whatever isn't Mo reads as yearly.
  if (price.billInterval === 'Once') return `${product.count} API credits`
  return `API plan ${price.levelName}, ${price.billInterval === 'Mo' ? 'monthly' : 'yearly'}`
}

/** The pages for developers: keys, usage, invoices. */
export function answerDevelopers({ open, get, post, delete: remove }: Api, platform: Platform) {
  const { world } = platform
  // The month is a prefix of the date: 2025-03 keeps the calls of that March, and an empty text
  // keeps all calls, which is how the dashboard gets its total. The filter makes a new array, so
  // callers may reverse it without touching the stored order.
  const callsOf = (user: User, month: string) =>
    world.apiCalls.filter(({ userId, requestDate }) => userId === user.id && requestDate.startsWith(month))
  const ownKeys = (user: User) => world.apiKeys.filter(({ userId }) => userId === user.id)
  // Looked up on each request, as rows hold just the shortId. A row whose app isn't found counts
  // as a Form Filter.
  const actionOf = ({ shortId }: ApiCallRow): ApiAction => {
    const app = Object.values(world.apps).find(other => other.shortId === shortId)
    return app?.type === 'node' ? 'Node Filter' : 'Form Filter'
  }

  const showKey = ({ id, apiKey, createDate }: (typeof world.apiKeys)[number]): ApiKeyRecord => {
    // Refused calls are stored with another code than 0 and don't count as generations of the key.
    const made = world.apiCalls.filter(({ keyId, code }) => keyId === id && code === 0)
    return { id, apiKey, createDate, generateNum: made.length }
  }
  get('/api/user/v1/api_key', ({ user }) => ownKeys(user).map(showKey))
  post('/api/user/v1/api_key', ({ user }) => {
    if (ownKeys(user).length >= MAX_KEYS)
      throw new Refusal(CODE.API_KEY_LIMIT, 'You have as many keys as possible')
    // 24 random bytes become 48 hex digits, so a key has 54 characters with its prefix.
    const apiKey = `lunor-${randomBytes(24).toString('hex')}`
    const row = { id: platform.createId(), userId: user.id, name: '', apiKey, createDate: dateText() }
    world.apiKeys.push(row)
    return showKey(row)
  })
  remove('/api/user/v1/api_key/:id', call => {
    // Searching the caller's own keys gives somebody else's key the same answer as an unknown one.
    const key = ownKeys(call.user).find(({ id }) => id === call.text('id'))
    if (!key) throw new Refusal(CODE.NOT_YOURS, 'This key does not exist')
    // ownKeys returned a filtered copy, so the row has to be removed from the shared list by its
    // position there. Calls made with the key stay and still show up in the usage.
    world.apiKeys.splice(world.apiKeys.indexOf(key), 1)
  })

  // == usage

  post('/api/user/v2/usage/information/credit-statistics', (call): UsageStatistics => {
    const rows = callsOf(call.user, readMonth(call))
    // The first ten characters are the day, and for dates written year first the order of the text
    // is the order of time. Days without calls get no entry.
    const days = [...new Set(rows.map(({ requestDate }) => requestDate.slice(0, 10)))].sort()
    const statisticList = days.map(consumeDate => {
      const ofDay = rows.filter(({ requestDate }) => requestDate.startsWith(consumeDate))
      const resources = [...new Set(ofDay.map(actionOf))]
      const list = resources.map(resource => {
        // Refused calls count in times but add no credits: two node runs of 4 credits and one
        // refusal on a day give credit 8 and times 3.
        const calls = ofDay.filter(row => actionOf(row) === resource)
        return { resource, credit: calls.reduce((sum, { credit }) => sum + credit, 0), times: calls.length }
      })
      return { consumeDate, list }
    })
    const creditConsumption = rows.reduce((sum, { credit }) => sum + credit, 0)
    return { creditConsumption, apiRequestTimes: rows.length, statisticList }
  })

  const showUsage = (row: ApiCallRow): UsageRecord => ({
    value: row.id,
    requestDate: row.requestDate,
    shortId: row.shortId,
    integral: row.credit,
    code: row.code,
    action: actionOf(row),
  })
  post('/api/user/v1/usage/information/credit-list', call => {
    // Rows are appended as calls happen, so reversing puts the latest first.
    return call.page(callsOf(call.user, readMonth(call)).reverse(), showUsage, { size: 10 })
  })
  post('/api/user/v1/usage/information/export/check', () => null)
  post('/api/user/v1/usage/information/export', call => {
    const name = FILE_NAME.test(call.text('fileName')) ? call.text('fileName') : 'API Call Log.xlsx'
    const rows = callsOf(call.user, readMonth(call)).map(showUsage)
    const cells = rows.map(row => [row.requestDate, row.shortId, row.action, row.integral, row.code])
    call.response
      .attachment(name)
      .send(createSpreadsheet([['Date (UTC+8)', 'App', 'Action', 'Credits', 'Code'], ...cells]))
  })

  // Takes 2025-03 but refuses 2025-3 and an empty text. The latter matters: callsOf would read it
  // as every month. A month such as 2025-13 passes and simply finds nothing.
  function readMonth(call: Call<User>): string {
    const month = call.text('consumeDate')
    if (!/^\d{4}-\d\d$/.test(month)) throw new Refusal(CODE.BAD_PARAMETER, 'Please choose a month')
    return month
  }

  // == payments

  const listPayments = (user: User) =>
    Object.values(world.orders)
      .filter(({ userId, isPaid }) => userId === user.id && isPaid)
      .reverse()
  const showPayment = (row: OrderRow): PaymentRecord => {
    // The order holds the id of a price, so the amount comes from the present price list. If the
    // price is gone, the payment is shown as 0 USD.
    const price = findPrice(platform, ({ id }) => id === row.priceId)?.price
    const paid = { paidAmount: price?.amount ?? 0, paidUnit: (price?.currency ?? 'usd').toUpperCase() }
    return {
      id: row.id,
      paidTime: row.createDate,
      paidMethod: row.channel === 'google' ? 'Google Play' : 'Card',
      ...paid,
    }
  }
  get(
    '/api/user/v1/payment/dashboard',
    ({ user }): PaymentDashboard => ({
      currentProduct: user.plan.exist ? user.plan.level : 'Free',
      currentExpireDate: user.plan.exist ? dateText(user.plan.endDate) : '',
      remainPoints: listBuckets(user).reduce((sum, { effective }) => sum + effective, 0),
      usedPoints: callsOf(user, '').reduce((sum, { credit }) => sum + credit, 0),
    }),
  )
  post('/api/user/v1/payment/records', call => {
    const [start, end] = [call.text('startDate'), call.text('endDate')]
    // Dates are compared as text, and an empty start or end leaves that side open.
    const rows = listPayments(call.user).filter(({ createDate }) => {
      return (!start || createDate >= start) && (!end || createDate <= end)
    })
    return { paymentRecordList: rows.map(showPayment) }
  })
  post('/api/user/v1/payment/invoice', (call): InvoiceData => {
    // Goes through listPayments, so an unpaid order or that of another user has no invoice.
    const row = listPayments(call.user).find(({ id }) => id === call.text('id'))
    if (!row) throw new Refusal(CODE.NOT_YOURS, 'This payment does not exist')
    const { paidMethod, paidAmount, paidUnit, paidTime } = showPayment(row)
    const sold = findPrice(platform, ({ id }) => id === row.priceId)
    const description = sold ? describeSale(sold) : ''
    return { paidMethod, paidAmount, paidUnit, paidDate: paidTime, buyer: call.user.name, description }
  })

  get('/api/resources/v1/balance/remind/credit/:userId/detail', (call): BalanceWarningSetting => {
    // The id in the path has to be the caller's own, although the setting is then read by the
    // signed-in user.
    if (call.text('userId') !== call.user.id)
      throw new Refusal(CODE.NOT_YOURS, 'This setting belongs to somebody else')
    const saved = world.settings[call.user.id]?.balance as BalanceWarningSetting | undefined
    // A default for users who haven't saved anything; it is sent but not stored.
    return saved ?? { email: call.user.email, phone: call.user.phone, threshold: 0, open: false, location: 2 }
  })
  post('/api/resources/v1/balance/remind/credit/save', call => {
    const balance: BalanceWarningSetting = {
      email: call.words('email', 200),
      phone: call.words('phone', 30),
      threshold: Math.max(0, call.number('threshold')),
      open: call.flag('open'),
      location: call.number('location') === 1 ? 1 : 2,
    }
    // Spreading the old settings first keeps the other entries of this user; for a first save
    // there is nothing to spread.
    world.settings[call.user.id] = { ...world.settings[call.user.id], balance }
  })
  open.post('/api/assets/integral/v1/user/contactUs', call => {
    const fields = ['name', 'email', 'apiType', 'apiCallsPerMonth', 'feedback']
    // Picks the five known fields, so anything else in the request isn't stored.
    const body = Object.fromEntries(fields.map(name => [name, call.words(name, 2000)]))
    if (!body.email?.includes('@')) throw new Refusal(CODE.BAD_PARAMETER, 'Please check the email')
    world.reports.push({ userId: call.user?.id ?? '', date: dateText(), body })
  })

  // == the interface for developers

  const findKeyOwner = (call: Call<User | undefined>) => {
    const key = world.apiKeys.find(({ apiKey }) => apiKey === call.header('apiKey'))
    const user = platform.findUser(key?.userId)
    if (!key || !user) throw new Refusal(400000, 'This key is not valid')
    return { key, user }
  }
  open.post('/open-api/v1/orvo/images/generate', call => {
    const { key, user } = findKeyOwner(call)
    // Looked up before any right is checked, so that the log can name the app of a refused call
    // too.
    const known = findApp(platform, call.text('appId'))
    const count = (outcome: Pick<ApiCallRow, 'traceId' | 'credit' | 'code'>) =>
      world.apiCalls.push({
        id: platform.createId(),
        userId: user.id,
        keyId: key.id,
        shortId: known?.shortId ?? '',
        requestDate: dateText(),
        ...outcome,
      })
    try {
      // Creators try theirs before they publish them.
      const app = known?.userId === user.id ? known : findPublished(platform, call.text('appId'), user)
      // Twice the app's cost, but at least one credit: a cost of 3 makes 6, a cost of 0 makes 1.
      const credit = Math.max(1, app.cost * 2)
      const order = orderRun(platform, app, app.type === 'node' ? toWorkflowBody(call.body) : call.body)
      // These fields follow the spread and so replace what the order says about them, the cost
      // above all.
      const taskId = startTask(platform, user, { ...order, sourceType: 50, cost: credit, isHidden: true })
      // Written after startTask has returned, so a refusal from it leaves one row with code and no
      // credits, not two rows.
      count({ traceId: taskId, credit, code: 0 })
      return { taskId }
    } catch (refusal) {
      // The developer reads there why it didn't work.
      if (refusal instanceof Refusal) count({ traceId: '', credit: 0, code: refusal.code })
      // The caller still gets the error. Errors that aren't a Refusal pass through here without a
      // row.
      throw refusal
    }
  })
  open.get('/open-api/v1/orvo/tasks/:taskId', call => {
    const { user } = findKeyOwner(call)
    // Asks for the table's own entries, so an id like constructor isn't taken for a task.
    const task = Object.hasOwn(world.tasks, call.text('taskId'))
      ? world.tasks[call.text('taskId')]
      : undefined
    // Also covers a missing task, whose userId is undefined and equals no user's id.
    if (task?.userId !== user.id) throw new Refusal(CODE.NOT_YOURS, 'This task does not exist')
    return showTask(platform, task)
  })
}
