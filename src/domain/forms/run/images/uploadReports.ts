import type { FileName } from '#/foundation/api/records/common'

/** What picture inputs tell the screen around them. */
export interface UploadReports {
  /** The user is about to choose a picture. */
  onUploadClick?: () => void
  onUploadComplete?: (isSuccess: boolean, fileName?: FileName) => void
  /** "click" when the file dialog opens; then "success", "duplicate" or why it failed. */
  onUploadResult?: (result: string) => void
}
