/*
 * Lists what can be reported and the reasons a user can give, each with its key, title and code.
 */
import type { TextKey } from '#/foundation/i18n/i18n'

/** What kind of thing is reported. */
export enum ReportResourceType {
  App = 1,
  User = 2,
  Post = 3,
  Generated = 4,
}

export interface ReportReason {
  /** Sent to the server with the code. */
  key: string
  title: TextKey
  code: number
}

/**
 * The number in a title is not the code: Report_Reasons_6 goes with code 1. Keep the three values
 * of an entry together when reordering.
 */
export const REPORT_REASONS: ReportReason[] = [
  { key: 'disturbing_imagery', title: 'Report_Reasons_6', code: 1 },
  { key: 'hazardous_activities', title: 'Report_Reasons_5', code: 2 },
  { key: 'politically_sensitivity', title: 'Report_Reasons_7', code: 3 },
  { key: 'explicit_content', title: 'Report_Reasons_3', code: 4 },
  { key: 'graphic_violence', title: 'Report_Reasons_10', code: 5 },
  { key: 'harmful_values', title: 'Report_Reasons_11', code: 6 },
]
