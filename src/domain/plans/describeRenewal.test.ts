// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../translations/en-US.json'
import { describeRenewal } from './describeRenewal'

// The expectations are English wording, so the real translations are loaded before any row runs.
i18n.init('en-US', english)

test.each([
  [
    'standard-subscribe-week-india',
    'Wk',
    true,
    'first 3 days. After that your plan renews at $4.99 per week',
  ],
  ['plus-subscribe-week-all', 'Wk', true, 'first week. After that your plan renews at $4.99 per week'],
  ['standard-subscribe-year-5399-india', 'Yr', true, 'first year. After that your plan renews at $4.99'],
  ['standard-subscribe-week-india', 'Wk', false, 'Renews every week.'],
] as const)('%s, %s, at an introductory price: %s', (channelKey, billInterval, isIntro, words) => {
  // An introductory price is told by the ending of key alone, while the three days are read from
  // channelKey. That is why the first and last rows share a channelKey and still expect different
  // texts.
  const key = isIntro ? `${channelKey}-frontend-discount` : channelKey
  const price = { around: ['$', ''], priceAmount: '0.99', originalAmount: '4.99' }
  const option = { ...price, key, channelKey, billInterval } as PlayPriceOption
  expect(describeRenewal(option)).toContain(words)
})
