/*
 * Offers buttons that add a picture or a group photo to a form, and a popover that turns better
 * faces on or off. What is offered follows from getUnavailableTypes, worked out anew from the
 * items at each render. The face setting lives in the 'others' item, so the popover and its button
 * exist only if the form has one. Additions and changes go to onChange as functions of the present
 * items.
 */
import { useRef, useState } from 'react'
import { addItem, changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import { getUnavailableTypes } from '#/domain/forms/model/itemLimits'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { BuildIconButton } from '../BuildIconButton'
import { CardPopover } from '../CardPopover'
import { FaceEnhanceSwitch } from '../controls/FaceEnhanceSwitch'
import type { ItemsProps } from '../ItemProps'
import styles from './ImageItemAdder.module.css'

/** What can be added to the pictures of a form, and better faces for its results. */
export function ImageItemAdder({ items, onChange }: ItemsProps) {
  // The popover is anchored to the box around the button, not to the button itself.
  const facesRef = useRef<HTMLDivElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const unavailable = getUnavailableTypes(items)
  const others = findItem(items, 'others')
  // The setting is stored as text, so it has to be compared with 'true': the text 'false' would
  // count as true by itself. A missing value means off.
  const hasBetterFaces = others?.faceOptimization === 'true'

  function changeFaces(isOn: boolean) {
    // Without that item there is nowhere to store the setting, and no message may claim a change.
    if (!others) return
    // Looks the item up by id among the present items and writes the same text form that is read
    // above.
    onChange(present => changeItem(present, { id: others.id, faceOptimization: isOn ? 'true' : 'false' }))
    Toast.success(i18n.get(isOn ? 'Face_Optimization_Toast1' : 'Face_Optimization_Toast2'))
  }

  // A group photo is not offered at all if groupPhoto or animate is unavailable, but if only
  // faceSwap is, its button stays visible and disabled. New items start locked, which means that
  // the creator brings the picture. The face button is lit only while better faces are on and the
  // popover is closed.
  return (
    <div className={styles.row}>
      <div className={styles.buttons}>
        {!unavailable.cnet && (
          <Button
            type="function"
            size="small"
            icon="base-plus"
            onClick={() => onChange(present => addItem(present, { type: 'cnet', isLock: true, version: 2 }))}
          >
            {i18n.get('FormV2_Image_Name')}
          </Button>
        )}
        {!unavailable.groupPhoto && !unavailable.animate && (
          <Button
            type="function"
            size="small"
            icon="base-plus"
            disabled={unavailable.faceSwap}
            onClick={() => onChange(present => addItem(present, { type: 'groupPhoto', isLock: true }))}
          >
            {i18n.get('Build_BuildPage_GroupPhoto')}
          </Button>
        )}
      </div>
      {others && (
        <div ref={facesRef} className={classNames(styles.faces, hasBetterFaces && !isOpen && styles.lit)}>
          <BuildIconButton
            icon="base-smile"
            size={36}
            aria-label={i18n.get('Face_Optimization')}
            selected={isOpen}
            className={styles.button}
            onClick={() => setIsOpen(true)}
          />
          <CardPopover
            anchorRef={facesRef}
            isOpen={isOpen}
            onClose={() => setIsOpen(false)}
            label={i18n.get('Face_Optimization')}
            position="tr"
            offset={8}
          >
            <FaceEnhanceSwitch isChecked={hasBetterFaces} changeChecked={changeFaces} />
          </CardPopover>
        </div>
      )}
    </div>
  )
}
