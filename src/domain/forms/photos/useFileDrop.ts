import { type DragEvent, useEffect, useState } from 'react'

const holdsFiles = ({ dataTransfer }: { dataTransfer: DataTransfer | null }) =>
  dataTransfer?.types.includes('Files') ?? false

function keepPage(event: globalThis.DragEvent): void {
  if (holdsFiles(event)) event.preventDefault()
}

/** Beside its place a dropped file would open in the page's stead, and what was filled in would be gone. */
export function useKeptPage(): void {
  useEffect(() => {
    const stop = new AbortController()
    window.addEventListener('dragover', keepPage, stop)
    window.addEventListener('drop', keepPage, stop)
    return () => stop.abort()
  }, [])
}

/** Lets files be dropped on an element. */
export function useFileDrop(onDrop: (files: File[]) => void) {
  const [isOver, setIsOver] = useState(false)
  useKeptPage()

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
        onDrop([...event.dataTransfer.files])
      },
    },
  }
}
