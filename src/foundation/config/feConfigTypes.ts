import type { PageGroup, PageKey } from '#/foundation/pageKeys'

/** A page of the phone's tabs, or a group of them. */
export type PageName = PageGroup | PageKey

/** At start the group `at` opens on `then` when the path contains `when`. */
export type UrlMatch = { at: PageGroup; when: string; then: PageName }

export type BrandFeConfig = {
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

export type FeConfig = {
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
