/*
 * Lists the faces of a group photo, each cut out by its box and with a switch that says whether
 * people can replace it. Which ones are on is read from the form's items through `findFace`, and a
 * switch changes them through `toggleFace`. A face is known by its position in `maskBox`, so the
 * order of the boxes has to match the positions kept in the items.
 */
import { findFace, isLastFace, toggleFace } from '#/domain/forms/faces/chosenFaces'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { Switch } from '#/ui-kit/controls/Switch'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import type { ItemsProps } from '../ItemProps'
import { FaceCropImage } from './FaceCropImage'
import styles from './FacesToReplace.module.css'

interface FacesToReplaceProps extends ItemsProps {
  group: FormItemOf<'groupPhoto'>
  /** The address of the photo. */
  src: string
}

/** The faces of a group photo: which ones can people replace? */
export function FacesToReplace({ group, src, items, onChange }: FacesToReplaceProps) {
  return (
    <section>
      <h3 className={styles.title}>{i18n.get('FormV2_Group_Photo_EnableFace')}</h3>
      <ul className={styles.faces}>
        {group.maskBox.map((box, position) => {
          const isOn = findFace(items, position) !== undefined
          // Concerns the last face that is still on: its switch is marked as disabled and a
          // tooltip says why. Faces that are off can still be turned on.
          const isFixed = isOn && isLastFace(items)
          return (
            <li key={box.join()} className={styles.face}>
              <FaceCropImage src={src} maskBox={box} renderSize={62} />
              <Tooltip content={isFixed && i18n.get('FormV2_Group_Photo_OneFaceTooltip')}>
                <Switch
                  isSmall
                  checked={isOn}
                  aria-disabled={isFixed}
                  aria-label={i18n.get('AppDetails_Face_Label', {
                    number: position + 1,
                    total: group.maskBox.length,
                  })}
                  onChange={() => onChange(present => toggleFace(present, position))}
                />
              </Tooltip>
            </li>
          )
        })}
      </ul>
    </section>
  )
}
