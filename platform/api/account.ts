/*
 * Registers the routes for guests, sign-in by email, phone or outside account, passwords, profiles
 * and account removal. Every way in ends in signIn, which starts the session; signInTo leads there
 * for accounts that exist, registerOrBind for new ones and for guests who become full accounts.
 * Codes live in world.codes under a key of purpose and address, so sendCode and checkCode must be
 * given the same key. Refusals are thrown, mostly before anything is changed.
 */
import { randomInt } from 'node:crypto'
import type { LoginReply, UserInfo } from '#/foundation/api/records/people'
import type { User } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { CODE, Refusal } from '../serving/codes'
import { showPublicUser, showUserInfo } from '../show/showUser'
import { createUser } from '../users/createUser'
import { hashPassword, isPassword } from '../users/passwords'
import { grantReward } from '../users/rewards'
import { showProperty } from '../users/rights'
import { endSession, startSession } from '../users/sessions'
import { currentTime, dateText, MINUTE_MS, SECOND_MS } from '../util/clock'

const CODE_LIFETIME_MS = 10 * MINUTE_MS
const CODE_PAUSE_MS = 20 * SECOND_MS
const MAX_ATTEMPTS = 5
const NAME_LENGTH = 20
const INTRODUCTION_LENGTH = 200
const MAX_PICTURE_BYTES = 10 * 1024 * 1024
/**
 * The value of `operate` that asks to bind. A Google or Facebook sign-in that sends another value
 * is refused instead of making an account, and signInTo uses it to spot a paying guest who wants
 * to bind.
 */
const BIND = 1
const EMAIL = /^[^\s@<>]{1,64}@[^\s@<>]{1,190}\.[^\s@<>]{2,}$/
/**
 * The password arrives as a lowercase MD5 digest, so its shape can be checked here but not its
 * length or strength.
 */
const MD5_DIGEST = /^[0-9a-f]{32}$/

/**
 * Routes under `open` also answer people who are not signed in; their user is undefined.
 */
type Caller = User | undefined

/** Who somebody is: guests, sign-in, profile and what belongs to the signed-in user. */
export function answerAccount({ open, get, patch, delete: remove }: Api, platform: Platform) {
  const { world } = platform
  const users = () => Object.values(world.users)

  open.post('/api/user/v1/accounts/tourist/login', (call): UserInfo & LoginReply => {
    const deviceId = call.text('deviceId')
    if (!deviceId || deviceId.length > 200) throw new Refusal(CODE.BAD_PARAMETER, 'This device has no id')
    if (deviceId.startsWith('barred-'))
      throw new Refusal(CODE.DEVICE_BARRED, 'This device has been suspended')
    // Asking for `tourist` keeps full accounts out. Guests whose deviceId was emptied cannot match
    // either, since an empty id was refused above.
    const known = users().find(user => user.tourist && user.deviceId === deviceId)
    const user =
      known ?? register(call, { tourist: true, deviceId, name: `Guest ${randomInt(1000, 10_000)}` })
    // A removed guest is only marked as frozen and is still found by device, so this sign-in
    // brings the account back and the reply says so.
    const { isLoginFromFreeze } = signIn(call, user)
    return {
      ...showUserInfo(platform, user),
      tourist: true,
      register: !known,
      newBind: false,
      isLoginFromFreeze,
    }
  })

  open.post('/api/user/v1/accounts/email/login', (call): Partial<LoginReply> => {
    const user = findByEmail(call.text('email'))
    // Returned, not thrown: the request succeeds and the client finds the code in the data, where
    // it can offer to sign up.
    if (!user) return { code: CODE.UNKNOWN_ACCOUNT }
    if (!isPassword(call.text('password'), user.password)) {
      throw new Refusal(CODE.REFUSED, 'The email or the password is wrong')
    }
    return signInTo(call, user)
  })

  open.post('/api/user/v1/accounts/email', (call): LoginReply => {
    const email = readEmail(call)
    const password = readPassword(call)
    if (findByEmail(email)) throw new Refusal(CODE.REFUSED, 'This email already has an account')
    // Comes last of the checks because a right code is used up here. A bad password or a taken
    // address costs neither the code nor an attempt.
    checkCode(`register ${email}`, call.text('code'))
    return registerOrBind(call, { email, password, name: email.split('@')[0].slice(0, NAME_LENGTH) })
  })

  open.post('/api/user/v1/accounts/phone/login', (call): LoginReply => {
    const phone = readPhone(call)
    // Registering and signing in share one key, because nobody knows when the code is sent whether
    // the number has an account.
    checkCode(`register_and_login ${phone}`, call.text('code'))
    const user = users().find(other => other.phone === phone)
    return user ? signInTo(call, user) : registerOrBind(call, { phone, name: `User ${phone.slice(-4)}` })
  })

  for (const way of ['google', 'facebook'] as const) {
    open.post(`/api/user/v1/accounts/${way}/login`, (call): LoginReply => {
      const key = `${way} ${call.text('credential')}`
      const grant = Object.hasOwn(world.codes, key) ? world.codes[key] : undefined
      if (!grant || grant.until < currentTime())
        throw new Refusal(CODE.REFUSED, 'This sign-in is no longer valid')
      // The grant goes before the account is looked up, so a credential works once, even if the
      // request is refused further down. Its `code` field holds the email address.
      delete world.codes[key]
      const email = grant.code
      // An account linked to this outside address wins over one that merely has the same email.
      const user = users().find(other => other.outsideIds.includes(`${way}:${email}`)) ?? findByEmail(email)
      if (user) return signInTo(call, user)
      // Without `operate` a new account is made; the refusal needs a value that was sent and is
      // not BIND.
      if (call.has('operate') && call.number('operate') !== BIND) {
        throw new Refusal(CODE.UNKNOWN_ACCOUNT, 'There is no account for this address yet')
      }
      const name = email.split('@')[0].slice(0, NAME_LENGTH)
      return registerOrBind(call, { email, outsideIds: [`${way}:${email}`], name })
    })
  }

  open.post('/api/user/v1/accounts/verification-codes/email', call => {
    const email = readEmail(call)
    // Any usage other than 'reset' counts as signing up.
    const usage = call.text('usage') === 'reset' ? 'reset' : 'register'
    if (usage === 'register' && findByEmail(email)) {
      throw new Refusal(CODE.REFUSED, 'This email already has an account')
    }
    if (usage === 'reset' && !findByEmail(email)) throw new Refusal(CODE.REFUSED, 'This email has no account')
    sendCode(`${usage} ${email}`, email)
  })

  open.post('/api/user/v1/accounts/verification-codes/phone', call => {
    const phone = readPhone(call)
    // Phone sign-in does not repeat this length check: a number refused here gets no code, and
    // checkCode then turns it away.
    if (phone.length < 6 || phone.length > 15)
      throw new Refusal(CODE.BAD_PARAMETER, 'Please check the phone number')
    sendCode(`register_and_login ${phone}`, `+${phone}`)
  })

  open.patch('/api/user/v1/password', call => {
    const email = readEmail(call)
    const password = readPassword(call)
    checkCode(`reset ${email}`, call.text('code'))
    const user = findByEmail(email)
    if (!user) throw new Refusal(CODE.REFUSED, 'This email has no account')
    user.password = password
    // All older sessions of the user end before signIn starts the new one. The other way round,
    // the loop would delete the new session too.
    for (const [token, userId] of Object.entries(world.sessions))
      if (userId === user.id) delete world.sessions[token]
    signIn(call, user)
    return showUserInfo(platform, user)
  })

  get('/api/user/v2/accounts', ({ user }) => showUserInfo(platform, user))

  get('/api/user/v1/logout', ({ request, response }) => endSession(world, response, request.header('cookie')))

  open.get('/api/user/v1/logout/count/:deviceId', call => call.text('deviceId').startsWith('barred-'))

  open.get('/api/user/v2/accounts/info/:userId', call => {
    const user = platform.findUser(call.text('userId'))
    // A frozen account is still stored but looks to others as if it were gone.
    if (!user || user.isFrozen) throw new Refusal(CODE.REFUSED, 'This person is no longer here')
    return showPublicUser(user, call.user)
  })

  open.get('/api/user/v1/inviteCode/:code', call => {
    const inviter = users().find(({ invitationCode }) => invitationCode === call.text('code'))
    const invitedRewardVal = platform.catalogue.rewards.grants.invited
    return inviter ? { userName: inviter.name, invitedRewardVal } : { invitedRewardVal }
  })

  // Fields are collected in `changed` first, and the picture is stored before the user is touched,
  // so a refusal or a failed upload leaves the profile as it was.
  patch('/api/user/v1/accounts', async call => {
    const { user } = call
    const changed: Partial<UserInfo> = {}
    const [file] = call.files
    if (call.isSent('name')) changed.userName = call.words('name', NAME_LENGTH)
    if (call.isSent('introduce')) changed.introduce = call.words('introduce', INTRODUCTION_LENGTH)
    if (changed.userName === '') throw new Refusal(CODE.REFUSED, 'Please enter a name')
    if (file) {
      if (!/^image\/(png|jpeg|webp|gif)$/.test(file.type) || file.bytes.length > MAX_PICTURE_BYTES) {
        throw new Refusal(CODE.REFUSED, 'Please choose a picture of at most 10 MB')
      }
      // Each upload gets a name of its own, such as an id followed by .jpeg for image/jpeg, so a
      // new picture does not overwrite the old one.
      changed.userImage = `${platform.createId()}.${file.type.replace('image/', '')}`
      await platform.files.keepUpload(`assets/user/image/${changed.userImage}`, file.bytes, file.type)
    }
    // `??` falls back only for fields that were not sent: an empty introduction clears the old
    // one, while an empty name was refused above.
    user.name = changed.userName ?? user.name
    user.introduce = changed.introduce ?? user.introduce
    user.image = changed.userImage ?? user.image
    call.message = 'Your profile is up to date'
    return changed
  })

  remove('/api/user/v1/tourist2/account', ({ user, request, response }) => {
    // Nothing is deleted. signIn lifts the mark again when the user comes back.
    user.isFrozen = true
    endSession(world, response, request.header('cookie'))
  })

  // Tools for testers: they forget the guest of the device that asks.
  const forgetGuest = (call: Call<User>) => {
    if (call.user.deviceId !== call.text('deviceId'))
      throw new Refusal(CODE.NOT_YOURS, 'This is another device')
    // The account and its session stay; only the tie to the device goes, so the next guest sign-in
    // from there makes a new guest.
    call.user.deviceId = ''
  }
  remove('/api/user/v1/accounts/tourist/bind/:deviceId', forgetGuest)
  remove('/api/user/v1/accounts/tourist/:deviceId', forgetGuest)

  get('/api/resources/v1/assets/user-property', ({ user }) => showProperty(platform, user))

  function findByEmail(email: string): User | undefined {
    const address = email.trim().toLowerCase()
    // An empty address finds nobody, even where a stored email is empty.
    return address ? users().find(user => user.email === address) : undefined
  }

  function readEmail(call: Call<Caller>): string {
    const email = call.text('email').trim().toLowerCase()
    if (!EMAIL.test(email)) throw new Refusal(CODE.BAD_PARAMETER, 'Please check the email')
    return email
  }

  /** Digits only: the client puts the country's code before them. */
  function readPhone(call: Call<Caller>): string {
    // Sending and checking must arrive at the same digits, since they are part of the code's key.
    // A leading 86 is dropped only if exactly eleven digits follow: +86 123 4567 8901 becomes
    // 12345678901, while shorter numbers that begin with 86 keep it.
    return call
      .text('phone')
      .replace(/\D/g, '')
      .replace(/^86(?=\d{11}$)/, '')
  }

  function readPassword(call: Call<Caller>): string {
    const digest = call.text('password')
    if (!MD5_DIGEST.test(digest)) throw new Refusal(CODE.BAD_PARAMETER, 'Please choose a password')
    // The digest itself is hashed before it is stored, so the kept value differs from what the
    // client sends.
    return hashPassword(digest)
  }

  function sendCode(key: string, to: string) {
    const last = Object.hasOwn(world.codes, key) ? world.codes[key] : undefined
    // `until` minus the lifetime is the moment of sending. A code sent at second 0 has `until` at
    // 600, so at speed 1 another is refused before second 20, and at speed 10 before second 2.
    if (last && last.until - CODE_LIFETIME_MS + CODE_PAUSE_MS / platform.speed > currentTime()) {
      throw new Refusal(CODE.REFUSED, 'A code is on its way. Please wait a moment')
    }
    // The upper bound is exclusive, so the code has six digits and no leading zero.
    const code = String(randomInt(100_000, 1_000_000))
    // A new code replaces the old one under the same key and starts with all its attempts.
    world.codes[key] = {
      code,
      usage: key.split(' ')[0],
      until: currentTime() + CODE_LIFETIME_MS,
      attempts: 0,
    }
    world.mail.push({
      to,
      subject: 'Your code',
      text: `Your code is ${code}. It is good for ten minutes.`,
      date: dateText(),
    })
    console.info(`Code for ${to}: ${code}`)
  }

  function checkCode(key: string, code: string) {
    const sent = Object.hasOwn(world.codes, key) ? world.codes[key] : undefined
    if (!sent || sent.until < currentTime() || sent.attempts >= MAX_ATTEMPTS) {
      throw new Refusal(CODE.REFUSED, 'This code is no longer valid. Please ask for a new one')
    }
    // Counted before the comparison, so a wrong guess costs an attempt. After five misses even the
    // right code is refused, until a new one is sent.
    sent.attempts++
    if (sent.code !== code) throw new Refusal(CODE.REFUSED, 'This code is not right')
    delete world.codes[key]
  }

  function signIn(call: Call<Caller>, user: User) {
    // Read before it is reset, because the reply must tell whether the account was frozen until
    // now.
    const isLoginFromFreeze = user.isFrozen
    user.isFrozen = false
    startSession(world, call.response, user)
    return { isLoginFromFreeze }
  }

  /** Signs in to an account that exists. The guest of this device stays what it is. */
  function signInTo(call: Call<Caller>, user: User): LoginReply {
    const reply = { userId: user.id, tourist: user.tourist, register: false, newBind: false }
    const isPayingGuest = call.user?.tourist && call.user.plan.exist && call.number('operate') === BIND
    // A guest with a plan is not moved to the other account: no session is started, and the reply
    // carries a code instead.
    if (isPayingGuest) return { ...reply, isLoginFromFreeze: false, code: CODE.GUEST_NOT_BINDABLE }
    return { ...reply, ...signIn(call, user) }
  }

  /** A guest who signs up keeps the id and everything made so far. */
  function registerOrBind(call: Call<Caller>, fields: Partial<User> & { name: string }): LoginReply {
    const deviceId = call.text('deviceId')
    // An empty deviceId must not match, or it would pick a guest whose device was forgotten.
    const isGuest = (user: Caller) => user?.tourist && deviceId !== '' && user.deviceId === deviceId
    // The guest who is signed in comes first; otherwise the one stored for this device is taken,
    // even without a session.
    const guest = isGuest(call.user) ? call.user : users().find(isGuest)
    // Changing the stored object in place keeps the id and all that refers to it. The emptied
    // deviceId frees the device for a new guest.
    if (guest) Object.assign(guest, fields, { tourist: false, deviceId: '' })
    const user = guest ?? register(call, fields)
    return {
      userId: user.id,
      tourist: false,
      register: !guest,
      newBind: Boolean(guest),
      ...signIn(call, user),
    }
  }

  function register(call: Call<Caller>, fields: Partial<User> & { name: string }): User {
    const inviter = users().find(({ invitationCode }) => invitationCode === call.text('invitation'))
    const invitationCode = platform.createShortId()
    const names = { id: platform.createId(), createDate: dateText(), invitationCode }
    // `fields` is spread last, so what the caller passes wins over the generated values.
    const user = createUser({ ...names, ...(inviter ? { invitedBy: inviter.id } : {}), ...fields })
    world.users[user.id] = user
    const { grants } = platform.catalogue.rewards
    grantReward(platform, user, { type: 0, value: grants.register })
    // Both sides are rewarded, and each reward names the other person.
    if (inviter) {
      grantReward(platform, user, { type: 100, value: grants.invited, invitedId: inviter.id })
      grantReward(platform, inviter, { type: 101, value: grants.invite, invitedId: user.id })
    }
    return user
  }
}
