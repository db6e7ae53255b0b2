/*
 * Maps the code of a refused upload to a fixed English message, which storeFile logs and passes on
 * as the reason, and to the text that uploadFile shows in a toast.
 */
import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { REFUSED_FILE_CODE } from './errorText'

interface UploadError {
  message: string
  /** What the user reads. */
  text: () => ReactNode
}

/**
 * Shared by its own code and by the fallback in uploadErrorOf.
 */
const REFUSED_PICTURE: UploadError = {
  message: 'This image may violate our guidelines. Please try a different one.',
  // A function, so the translation is looked up when the toast is shown, not while this module
  // loads and i18n may not be ready.
  text: () => i18n.get('Upload_ReferenceImage_Toast'),
}

const UPLOAD_ERRORS: Record<number, UploadError> = {
  520000: { message: 'VIDEO_REQUIREMENT_ERROR', text: () => i18n.get('VIDEO_REQUIREMENT_ERROR') },
  520002: { message: 'VIDEO_FRAME_RATE_ERROR', text: () => i18n.get('VIDEO_FRAME_RATE_ERROR') },
  520003: {
    message: 'VIDEO_DURATION_ERROR',
    text: () => i18n.getHtml('Form_MotionImitation_Entrance_Tips2'),
  },
  10002: { message: 'INVALID_SUFFIX', text: () => i18n.get('INVALID_SUFFIX') },
  20100: { message: 'FILE_ERROR', text: () => i18n.get('FILE_ERROR') },
  [-2]: { message: 'INVALID_PARAM', text: () => i18n.get('INVALID_PARAM') },
  [REFUSED_FILE_CODE]: REFUSED_PICTURE,
}

/** Codes without an entry are refusals of the picture too. */
export function uploadErrorOf(code: number): UploadError {
  return UPLOAD_ERRORS[code] ?? REFUSED_PICTURE
}
