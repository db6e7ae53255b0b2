/*
 * Lays out the editor's page from top to bottom: the inputs, the creator's own parts and the
 * result. The pictures and the prompt are read from the draft's content, so they follow its
 * changes, and the popup for the prompt is handed the draft itself. The original's sample only
 * passes through to the first and last cards, and may still be missing.
 */
import { type RefObject, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { type FormDraft, useFormDraft } from '#/domain/build/form/formDraft'
import type { PictureItem } from '#/domain/build/form/itemPictureUrl'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import styles from './EditArea.module.css'
import { FlowMark } from './FlowMark'
import { InputCard } from './InputCard'
import type { SourceSample } from './loadSourceSample'
import { PictureCard } from './PictureCard'
import { PromptCard } from './PromptCard'
import { ResultCard } from './ResultCard'
import { VideoPart } from './VideoPart'

interface EditAreaProps {
  sample?: SourceSample
  origin?: string
  ref: RefObject<HTMLElement | null>
}

/** Reads like the app: what goes in, what can be changed, what comes out. */
export function EditArea({ sample, origin, ref }: EditAreaProps) {
  const draft = useFormDraft()
  const items = useFormDraft(state => state.content)
  const prompt = findItem(items, 'description')
  // Their number also decides the prompt's width: with 0 or 2 pictures its card is wide, with 1 or
  // 3 it is not.
  const pictures = items.filter(isOwnPicture)
  // While somebody writes it anew, it keeps its place.
  const [hasPrompt, setHasPrompt] = useState(false)
  // Set while rendering, which React then repeats at once; the check of hasPrompt keeps this from
  // looping. A prompt that was empty from the start gets no card until it has text.
  if (prompt?.text && !hasPrompt) setHasPrompt(true)
  return (
    <main ref={ref} className={styles.area}>
      <InputCard sample={sample} />
      <FlowMark />
      <section data-guide="yours" className={styles.yours}>
        {(pictures.length > 0 || hasPrompt) && (
          <div className={styles.cells}>
            {pictures.map(item => (
              <PictureCard key={item.id} item={item} />
            ))}
            {prompt && hasPrompt && (
              <PromptCard
                text={prompt.text}
                inputs={prompt.inputs}
                label={i18n.get('Remix_Describe_Title')}
                isWide={pictures.length % 2 === 0}
                onEdit={() => editPrompt(draft)}
              />
            )}
          </div>
        )}
        <VideoPart isOnly={!pictures.length && !hasPrompt} />
      </section>
      <FlowMark />
      <ResultCard sample={sample} origin={origin} />
    </main>
  )
}

function editPrompt(draft: FormDraft) {
  tracker.action.describe_edit_click({ app_id: draft.getState().app.id })
  openStack(PopupId.DescriptionEditPopup, { draft })
}

/** What the app borrows from; other pictures are for its users to choose. */
function isOwnPicture(item: FormItem): item is PictureItem {
  // A group photo needs no lock, but a cnet item does: an unlocked one is an input, and InputCard
  // counts it.
  if (item.type === 'groupPhoto') return item.imgData !== ''
  return item.type === 'cnet' && item.isLock && item.imgData !== ''
}
