import type { UploadType } from '#/foundation/api/records/files'

/** The server's code for each kind of upload. The names in capitals are those of the studio's tools. */
export const UPLOAD_TYPE = {
  avatar: 5,
  image: 101,
  GENERATE_VIDEO: 101,
  video: 104,
  videoImage: 104,
  llmImage: 105,
  flowCanvas: 106,
  faceSwapImage: 12,
  videoTemplate: 301,
  FACESWAP: 302,
  videoTemplateFirstFrame: 303,
  videoAnimate: 305,
  SEGMENT: 310,
  RECOLOR: 311,
  ENHANCE_RESOLUTION: 312,
  CHANGE_BACKGROUND: 321,
  CHANGE_BACKGROUND_SEGMENT: 322,
} as const satisfies Record<string, UploadType>

export type UploadKind = keyof typeof UPLOAD_TYPE

/** The part of a motion video to use. */
export interface VideoPart {
  startMs: number
  durationMs: number
}
