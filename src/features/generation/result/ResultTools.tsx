import { useState } from 'react'
import type { ResultToolsProps } from '#/domain/runs/resultTools'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { popStack, usePopupStackStore } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import { ResultActionBar } from './ResultActionBar'
import { ResultHeadActions } from './ResultHeadActions'
import { ResultInfoPanel } from './ResultInfoPanel'
import { ResultInputBar } from './ResultInputBar'
import styles from './ResultTools.module.css'

/** Lies over a result in a viewer: the way back, share and save above it, what it was made from and what is next below. */
export function ResultTools({ image, onSave }: ResultToolsProps) {
  const popupKey = useInPopup()
  const isTop = usePopupStackStore(({ stack }) => stack.at(-1)?.key === popupKey)
  const [isInfoOpen, setIsInfoOpen] = useState(false)
  const { inputs } = image
  const hasInputs = inputs.images.length > 0 || inputs.texts.some(Boolean)

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: only keeps presses from the viewer, which would close.
    <div className={styles.tools} onClick={event => event.stopPropagation()}>
      <Header onBack={() => void popStack()} end={<ResultHeadActions image={image} onSave={onSave} />} />
      <div className={styles.foot} inert={isInfoOpen}>
        {hasInputs && (
          <div className={styles.inputs}>
            <ResultInputBar inputs={inputs} isPanelOpen={isInfoOpen} onToggle={setIsInfoOpen} />
          </div>
        )}
        <ResultActionBar image={image} />
      </div>
      <ResultInfoPanel
        image={image}
        isVisible={isInfoOpen}
        isOnTop={isTop}
        onClose={() => setIsInfoOpen(false)}
      />
    </div>
  )
}
