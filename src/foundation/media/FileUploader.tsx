import { type ReactNode, type Ref, useImperativeHandle, useState } from 'react'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { pickFile } from './pickFile'

export interface FileUploaderHandle {
  /** Opens the file dialog. */
  select: () => void
  /** Drops the chosen file. */
  delete: () => void
}

interface Props {
  ref?: Ref<FileUploaderHandle>
  /** As for a file input. */
  accept: string
  /** The address of what is shown in the preview, if its owner has one. */
  value?: string
  /** Shown while no file is chosen. */
  emptyNode?: ReactNode
  previewNode?: ReactNode
  /** Always shown, behind the other two. */
  prefixNode?: ReactNode
  className?: string
  onChange: (file: File) => void
  onCancelSelectPicture?: () => void
}

/** Shows a chosen file, or the place for one. Its owner opens the file dialog through the handle. */
export function FileUploader({
  ref,
  accept,
  value,
  emptyNode,
  previewNode,
  prefixNode,
  className,
  onChange,
  onCancelSelectPicture,
}: Props) {
  const [hasFile, setHasFile] = useState(false)

  useImperativeHandle(ref, () => ({
    select() {
      // Coming back from the dialog must not count as coming back to the app.
      markDialogOpen(true)
      pickFile(
        accept,
        file => {
          markDialogOpen(false)
          setHasFile(true)
          onChange(file)
        },
        () => {
          markDialogOpen(false)
          onCancelSelectPicture?.()
        },
      )
    },
    delete: () => setHasFile(false),
  }))

  return (
    <div className={className}>
      {value || hasFile ? previewNode : emptyNode}
      {prefixNode}
    </div>
  )
}

function markDialogOpen(isOpen: boolean): void {
  encryptedSessionStorage.setItem(SESSION_KEYS.FILE_SELECTED, isOpen)
}
