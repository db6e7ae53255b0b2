import { create } from 'zustand'
import type { Id } from '#/foundation/api/records/common'

const CLOSED = -1

interface ImagePreviewState {
  /** The generated picture whose record is shown with it. */
  imageId: Id
  /** 0 while the preview is open: it holds one picture. */
  openIndex: number
  src: string
}

interface ImagePreviewStore extends ImagePreviewState {
  setOpenIndex: (openIndex: number) => void
  initStore: (state: Partial<ImagePreviewState>) => void
  reset: () => void
}

const START: ImagePreviewState = { imageId: '', openIndex: CLOSED, src: '' }

/** What the page's one picture preview shows. */
export const useImagePreviewStore = create<ImagePreviewStore>()(set => ({
  ...START,
  setOpenIndex: openIndex => set({ openIndex }),
  initStore: state => set(state),
  reset: () => set(START),
}))

export const isImagePreviewOpen = (): boolean => useImagePreviewStore.getState().openIndex > CLOSED

/** Shows a picture above everything else, with what can be done with the generated picture behind it. */
export function openImagePreview({ src, imageId }: { src: string; imageId: Id }): void {
  useImagePreviewStore.setState({ src, imageId, openIndex: 0 })
}
