import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import styles from './EmptyCanvas.module.css'

interface EmptyCanvasProps {
  size: CanvasSize
  /** There is something on it that this client can't read. */
  isReadable: boolean
  onTemplates: () => void
}

/** Stands where the artboard is, until something lies on it. */
export function EmptyCanvas({ size: { w, h }, isReadable, onTemplates }: EmptyCanvasProps) {
  return (
    <div className={styles.place}>
      <div
        className={styles.artboard}
        style={{ aspectRatio: w / h, width: `min(100%, ${(100 * w) / h}cqh)` }}
      >
        <div className={styles.words}>
          <p>{i18n.get(isReadable ? 'Workflow_Templates_Canvas_Empty' : 'Module_Loading_Failed_Toast')}</p>
          {isReadable && (
            <Button size="small" type="secondary" onClick={onTemplates}>
              {i18n.get('Workflow_Templates_Library')}
            </Button>
          )}
        </div>
      </div>
    </div>
  )
}
