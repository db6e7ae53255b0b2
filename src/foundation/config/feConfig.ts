import { httpClient } from '#/foundation/net/httpClient'
import type { PageGroup, PageKey } from '#/foundation/pageKeys'
import { isRecord, layOver } from '#/foundation/state/layOver'
import { creatorGuide, feedbackForm, name, whatsapp } from '#brand/brand.json'
import defaultFeConfig from './defaultFeConfig.json'
import { env } from './env'

/** A page of the phone's tabs, or a group of them. */
type PageName = PageGroup | PageKey

/** At start the group `at` opens on `then` when the path contains `when`. */
type UrlMatch = { at: PageGroup; when: string; then: PageName }

type BrandFeConfig = {
  /** Feed label preselected for a cautious audience. */
  defaultGreenLabel: string
  pageConfig: {
    /** The page tree: each group with its pages. */
    pageEdge: Partial<Record<PageGroup, PageName[]>>
    urlMatch: UrlMatch[]
  }
  /** The chatbot's entrance shows to users created on or before this date. */
  showChatbotSince: string
  isHiddenCreatorEntrance: boolean
}

type FeConfig = {
  appSpec: Record<string, BrandFeConfig>
  pageConfig: { pageEnum: PageKey[] }
  EmergencyDisableRiskContent: boolean
  whatsappInfo: { feedbackNumber: string }
  feedback: { creatorCenter: string; feedbackQuestionnaire: string }
  labelBlock: { labelWhiteList: string[]; blockAppVersion: string }
  weekPriceExperimentKey: string
  showR18Warning: boolean
  share: { aeoId: Record<string, string> }
}

type PartialConfig = { [Name in keyof FeConfig]?: unknown }

declare global {
  interface Window {
    /** The settled configuration. A host that sets it before the client starts saves the request. */
    feConfig?: PartialConfig
    /** Set by testers before the start; it wins over everything. */
    testConfig?: PartialConfig
  }
}

const { appSpec, ...shared } = defaultFeConfig.data

/** What holds until, and unless, the remote configuration says otherwise. */
export const DEFAULT_FE_CONFIG = {
  ...shared,
  appSpec: { [name.toLowerCase()]: appSpec.brand },
  whatsappInfo: { feedbackNumber: whatsapp },
  feedback: { creatorCenter: creatorGuide, feedbackQuestionnaire: feedbackForm },
} as FeConfig

/** The behaviour that can be switched without a new build. Settled before anything is mounted. */
export let feConfig: FeConfig = DEFAULT_FE_CONFIG

async function fetchRemoteConfig(): Promise<unknown> {
  try {
    const { data } = await httpClient.get<PartialConfig>({ url: env.cloudConfigUrl })
    return isRecord(data) ? data : undefined
  } catch {
    return undefined
  }
}

async function findChanges(): Promise<unknown> {
  if (window.feConfig) return window.feConfig
  return env.isProd ? fetchRemoteConfig() : undefined
}

/** Settles the configuration; it never fails. The start waits for it. */
export async function resolveFeConfig(): Promise<void> {
  feConfig = layOver(window.testConfig, layOver(await findChanges(), DEFAULT_FE_CONFIG))
  window.feConfig = feConfig
}
