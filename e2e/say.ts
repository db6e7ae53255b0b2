import { readFileSync } from 'node:fs'
import type { TextKey } from '#/foundation/i18n/i18n'

const TEXTS: Record<TextKey, string> = JSON.parse(readFileSync('translations/en-US.json', 'utf8'))

/** What the client says here, so that a corrected text breaks no journey. */
export const say = (key: TextKey): string => TEXTS[key]

/** The name of the credits on the home page, once there are some. */
export const someCredits = new RegExp(`^${say('CreditPlan_Totalcredit_Text')}: [1-9]`)
