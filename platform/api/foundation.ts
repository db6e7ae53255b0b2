/*
 * Answers small requests that need no user data: switches for the client, reward and plan settings
 * read from the catalogue, picture sizes, and short links. Links are kept in world.shortLinks,
 * written by one route and read by the other.
 */
import { createHash } from 'node:crypto'
import type { Platform } from '../Platform'
import { SIZES } from '../runs/formAnswers'
import type { Api } from '../serving/Api'
import { CODE, Refusal } from '../serving/codes'

const MAX_LINK_TEXT = 10_000
const LINK_CODE_LENGTH = 10

/** Remote configuration, settings and short links. */
export function answerFoundation({ open, post }: Api, { world, catalogue }: Platform) {
  // Only what is switched here: the client lays this over the document that it was built with.
  open.get('/fe/configData', () => ({
    showR18Warning: false,
    EmergencyDisableRiskContent: false,
    feedback: { creatorCenter: '/platform/guides/creators' },
  }))

  open.get('/api/common/v1/setting', () => [
    {
      type: 'reward_upgrade_to_plus_yr',
      open: true,
      properties: { count: catalogue.rewards.grants.yearOfPlus },
    },
  ])

  open.get('/api/resources/v1/applications/info', () => ({
    imageSize: {
      common: Object.entries(SIZES).map(([sizeId, { width, height }]) => ({ sizeId, width, height })),
    },
  }))

  post('/api/resources/v1/config/result', () => {
    return catalogue.plans.levels.map(({ level, limit }) => ({ level, limit }))
  })

  open.post('/api/resources/v1/short/mapping', call => {
    const text = call.text('originCode')
    if (!text || text.length > MAX_LINK_TEXT)
      throw new Refusal(CODE.BAD_PARAMETER, 'There is nothing to share')
    // The code is derived from the text, so sharing the same text again gives the same ten
    // characters and adds no second entry.
    const code = createHash('sha256').update(text).digest('hex').slice(0, LINK_CODE_LENGTH)
    world.shortLinks[code] = text
    return code
  })

  open.get('/api/resources/v1/short', call => {
    const code = call.text('shortCode')
    // Looks at own entries alone, so a code like constructor gets the refusal instead of an
    // inherited property.
    if (!Object.hasOwn(world.shortLinks, code)) throw new Refusal(CODE.REFUSED, 'This link is unknown')
    return world.shortLinks[code]
  })
}
