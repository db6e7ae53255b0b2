/*
 * Renders a canvas panel and, while the popup stack holds its entry, the template gallery in a
 * plain dialog above it. The draft reaches the panel through context.
 */
import { useState } from 'react'
import { type WorkflowDraft, WorkflowDraftContext } from '#/domain/build/workflow/workflowDraft'
import { PopupId } from '#/foundation/popupIds'
import { usePopupStackStore } from '#/navigation/popupStack'
import { ToastHost } from '#/ui-kit/feedback/ToastHost'
import { CanvasPanel } from '../CanvasPanel'
import { TemplateGallery } from '../templates/TemplateGallery'

export function CanvasPage({ draft }: { draft: WorkflowDraft }) {
  const [isWhole, setIsWhole] = useState(true)
  // Gives the stack entry or undefined, so the dialog comes and goes with it. The entry's props
  // carry the `use` callback of whoever opened the gallery.
  const gallery = usePopupStackStore(({ stack }) => stack.find(({ id }) => id === PopupId.CanvasTemplates))
  return (
    <WorkflowDraftContext value={draft}>
      <main style={{ height: '100dvh', width: isWhole ? '100%' : 586, marginInlineStart: 'auto' }}>
        <CanvasPanel nodeId="canvas" isWhole={isWhole} onWholeChange={setIsWhole} onClose={() => {}} />
      </main>
      {gallery && (
        <dialog open style={{ position: 'fixed', inset: 24, padding: 0, border: 0, zIndex: 1 }}>
          <TemplateGallery use={gallery.props.use as (content?: string) => void} />
        </dialog>
      )}
      <ToastHost />
    </WorkflowDraftContext>
  )
}
