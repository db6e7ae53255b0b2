import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { versionWorks } from '#/domain/build/versionWorks'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { CoverStep } from './CoverStep'
import { NameStep } from './NameStep'

interface PublishAppProps {
  draft: FormDraft | WorkflowDraft
}

/** A cover, then a name and a few words, and others can see the app. */
export function PublishApp({ draft }: PublishAppProps) {
  const app = useStore(draft, state => state.app)
  const allWorks = useStore(draft, state => state.works)
  const coverId = useStore(draft, state => state.coverId)
  const { works } = versionWorks({ app, works: allWorks })
  const [isNaming, setIsNaming] = useState(false)
  const [isCoverless, setIsCoverless] = useState(false)
  // The latest result, until another one is chosen. What was chosen stays when more arrive.
  const cover = isCoverless ? undefined : (works.find(({ id }) => id === coverId) ?? works[0])

  // They may have been deleted elsewhere.
  const isEmpty = works.length === 0
  useEffect(() => {
    if (isEmpty) void popStack(PopupId.PublishApp)
  }, [isEmpty])

  if (isNaming && cover) return <NameStep draft={draft} cover={cover} onBack={() => setIsNaming(false)} />
  return (
    <CoverStep
      works={works}
      chosen={cover}
      onChoose={work => {
        // A workflow always has one.
        if (!work && draft.kind.type === 'node') return
        setIsCoverless(!work)
        // Both kinds keep it alike.
        ;(draft as FormDraft).setState({ coverId: work?.id ?? '' })
      }}
      onContinue={() => setIsNaming(true)}
    />
  )
}
