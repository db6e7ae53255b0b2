/*
 * Builds the value a world starts from: collections are empty, and only the version, the opening
 * time, the clock lead and the last id are set.
 */
import type { Ms } from '#/foundation/api/records/common'
import { WORLD_VERSION, type World } from './World'

/**
 * nextId returns at least this plus one. It is text because 19 digits exceed what a number holds
 * exactly.
 */
const FIRST_NEW_ID = '1900000000000000000'

/** A world without anybody or anything in it. */
export function createEmptyWorld(openedAt: Ms): World {
  return {
    version: WORLD_VERSION,
    openedAt,
    clockLead: 0,
    lastId: FIRST_NEW_ID,
    sessions: {},
    users: {},
    apps: {},
    images: {},
    tasks: {},
    posts: {},
    comments: {},
    messages: [],
    rewards: [],
    orders: {},
    avatars: {},
    gains: {},
    templates: {},
    canvases: {},
    conversations: {},
    files: {},
    digests: {},
    jobs: {},
    shortLinks: {},
    searches: {},
    codes: {},
    mail: [],
    events: [],
    reports: [],
    feedbackApps: {},
    settings: {},
    apiKeys: [],
    apiCalls: [],
  }
}
