import { type ComponentProps, type Ref, useImperativeHandle, useRef } from 'react'
import { ACCEPTED_MIME_TYPES, type PickedMedia } from './acceptedMimeTypes'

export interface FileInputHandle {
  /** Opens the system's file picker. */
  select: () => void
  clear: () => void
  getContainer: () => HTMLDivElement | null
}

interface FileInputProps extends Omit<ComponentProps<'div'>, 'onChange' | 'ref'> {
  media?: PickedMedia
  onChange?: (file?: File) => void
  ref?: Ref<FileInputHandle>
}

/** The children are what one sees; the picker opens through the handle's `select`. */
export function FileInput({ media = 'image', onChange, children, ref, ...rest }: FileInputProps) {
  const boxRef = useRef<HTMLDivElement>(null)
  const fieldRef = useRef<HTMLInputElement>(null)

  function clear() {
    if (fieldRef.current) fieldRef.current.value = ''
  }

  useImperativeHandle(ref, () => ({
    select: () => fieldRef.current?.click(),
    clear,
    getContainer: () => boxRef.current,
  }))

  return (
    <div {...rest} ref={boxRef}>
      {children}
      <input
        ref={fieldRef}
        type="file"
        hidden
        accept={ACCEPTED_MIME_TYPES[media]}
        onClick={event => {
          event.stopPropagation()
          // Choosing the same file again must count as a change.
          clear()
        }}
        onChange={event => onChange?.(event.target.files?.[0])}
      />
    </div>
  )
}
