import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { checkPictureFile } from './takePhoto'
import { useFileDrop } from './useFileDrop'

/** Lets a photo be dropped on an element. It is looked at as one from the system's dialog is. */
export const usePhotoDrop = (onPhoto: (file: File) => void) =>
  useFileDrop(([file, ...others]) => {
    if (others.length > 0) Toast.error(i18n.get('FormV2_Single_Image_Only'))
    else if (file && !checkPictureFile(file)) onPhoto(file)
  })
