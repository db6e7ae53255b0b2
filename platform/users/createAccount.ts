import type { Id } from '#/foundation/api/records/common'
import { readPart, type StoredUser } from '../keeping/Catalogue'
import { addUser } from '../opening/addPeople'
import { Opening } from '../opening/Opening'
import type { Platform } from '../Platform'
import { CODE, Refusal } from '../serving/codes'
import { currentTime } from '../util/clock'
import { addCrowd, readCount } from './addCrowd'
import { followPlan } from './rights'

type Account = { userId: Id; name: string; email: string; password: string }

/**
 * Somebody new to sign in as, with the plan, the credits and the rights of one of the written accounts:
 * `{"like": "plus", "credits": 5, "runs": 3}`. `runs` are counted as if they had been made: after three of them one may
 * remix apps. Whatever else a crowd brings can be theirs from the beginning, as in `{"like": "free", "results": 20}`.
 */
export function createAccount(platform: Platform, wishes: Record<string, unknown>): Account {
  const { like = 'free', credits, runs, ...crowd } = wishes
  const model = findModel(String(like))
  const free = readCount(credits)
  const runCount = readCount(runs)
  const { world } = platform
  const userId = platform.createId()
  const name = findFreeName(platform, String(like).split('@')[0])
  const email = `${name}@example.com`
  addUser(new Opening(platform.catalogue, world), {
    ...model,
    userId,
    userName: name,
    email,
    invitationCode: platform.createShortId(),
    credits: credits === undefined ? model.credits : { free, paid: 0, one_time: 0 },
    followerTotal: 0,
    follows: [],
    avatars: [],
  })
  const user = world.users[userId]
  platform.files.place(`assets/user/image/${user.image}`, {
    kind: 'link',
    to: `assets/user/image/${model.userId}.jpg`,
  })
  followPlan(platform, user)
  for (let run = 0; run < runCount; run++) {
    const names = { theme: 'behaviour', action: 'generate_success', distinct_id: `${userId}-${run}` }
    world.events.push({ ...names, time: currentTime(), user_id: userId, properties: {} })
  }
  try {
    addCrowd(platform, { ...crowd, user: userId })
  } catch (error) {
    delete world.users[userId]
    throw error
  }
  return { userId, name, email, password: model.password ?? '' }
}

/** As fresh as on the first day: plans and trials of the written accounts may have ended since. */
function findModel(like: string): StoredUser {
  const email = like.includes('@') ? like : `${like}@example.com`
  const model = readPart('users', currentTime()).accounts.find(account => account.email === email)
  if (!model) throw new Refusal(CODE.BAD_PARAMETER, `Nobody here is called ${email}`)
  return model
}

function findFreeName({ world }: Platform, start: string): string {
  const taken = new Set(Object.values(world.users).map(({ email }) => email))
  let count = 2
  while (taken.has(`${start}${count}@example.com`)) count++
  return `${start}${count}`
}
