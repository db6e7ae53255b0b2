import { type DragEvent, useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { checkPictureFile } from './takePhoto'

const holdsFiles = ({ dataTransfer }: Pick<DragEvent, 'dataTransfer'>) =>
  dataTransfer?.types.includes('Files') ?? false

/** Beside its place a dropped file would open in the page's stead, and what was filled in would be gone. */
function keepPage(event: globalThis.DragEvent): void {
  if (event.dataTransfer?.types.includes('Files')) event.preventDefault()
}

/** Lets a photo be dropped on an element. It is looked at as one from the system's dialog is. */
export function usePhotoDrop(onPhoto: (file: File) => void) {
  const [isOver, setIsOver] = useState(false)

  useEffect(() => {
    const stop = new AbortController()
    window.addEventListener('dragover', keepPage, stop)
    window.addEventListener('drop', keepPage, stop)
    return () => stop.abort()
  }, [])

  return {
    isOver,
    target: {
      onDragOver(event: DragEvent) {
        if (!holdsFiles(event)) return
        event.preventDefault()
        setIsOver(true)
      },
      onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
        if (!currentTarget.contains(relatedTarget as Node | null)) setIsOver(false)
      },
      onDrop(event: DragEvent) {
        if (!holdsFiles(event)) return
        event.preventDefault()
        setIsOver(false)
        const [file, ...others] = event.dataTransfer.files
        if (others.length > 0) Toast.error(i18n.get('FormV2_Single_Image_Only'))
        else if (file && !checkPictureFile(file)) onPhoto(file)
      },
    },
  }
}
