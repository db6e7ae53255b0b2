// Uploads, avatars and templates.
import type { FileName, Folder, Id, Path, TraceId } from './common'

export type UploadType =
  | 5
  | 12
  | 101
  | 102
  | 104
  | 105
  | 106 // user picture, face, image, mask, video, LLM image, canvas
  | 301
  | 302
  | 303
  | 305
  | 310
  | 311
  | 312
  | 321
  | 322 // template video, its cover, first frame, motion video, cut-out, recolour, clear, background, its cut-out
export type StoredFile = { filename: FileName; path: Folder }
export type RecentImage = StoredFile & { id: Id }
export type DigitalAvatar = {
  id: Id
  originImage: FileName
  state: 0 | 1 /*being made, ready*/
  taskId: TraceId
  userId: Id
}
export type FaceSwapTemplate = {
  id: Id
  name: string
  url: Path
  coverUrl: Path
  width: number
  height: number
  useCount: number
  generateTotal: number
  downloadTotal: number
  source: 0 | 1 /*catalogue, own*/
}
