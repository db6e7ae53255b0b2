import { i18n } from '#/foundation/i18n/i18n'
import { pickFile } from '#/foundation/media/pickFile'
import { Toast } from '#/foundation/util/Toast'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { toastTexts } from '#/ui-kit/feedback/toastTexts'

const MAX_BYTES = 10 * 1024 * 1024

/** Why a picture is not uploaded, as events name it. */
type PictureProblem = 'unsupported_format' | 'file_oversize'

interface Options {
  /** What the dialog offers. */
  accept?: string
  onCancel?: () => void
  /** The user has been told. */
  onRefuse?: (problem: PictureProblem) => void
}

/** The way to a photo from every button but those of the tools, which have limits of their own. */
export function takePhoto(onPhoto: (file: File) => void, options: Options = {}): void {
  const { accept = ACCEPTED_MIME_TYPES.image, onCancel, onRefuse } = options
  const take = (file: File) => {
    const problem = checkPictureFile(file)
    if (problem) onRefuse?.(problem)
    else onPhoto(file)
  }
  pickFile(accept, take, onCancel)
}

/** Looks at a chosen picture before it is uploaded, and tells the user what is wrong with it. */
export function checkPictureFile({ type, size }: File): PictureProblem | undefined {
  // Some phones don't say what a file is: the server will.
  if (type && !ACCEPTED_MIME_TYPES.image.split(',').includes(type)) {
    Toast.warning(i18n.get('Build_Image_Format_Toast'))
    return 'unsupported_format'
  }
  if (size > MAX_BYTES) {
    Toast.error(toastTexts.Build_Image_Oversize_Toast())
    return 'file_oversize'
  }
}
