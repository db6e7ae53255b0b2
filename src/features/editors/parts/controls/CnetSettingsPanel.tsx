/*
 * Shows a card for each kind that can be taken from a picture, and below them the older kinds that
 * the item still holds. Each card asks `findRefusal` whether its kind may be added, and looks in
 * the catalogue for whether the form's base model supports it. Presses and slider moves go to
 * `onChange` as functions of the items, built on `toggleKind` and `setStrength`. The info button
 * in the header opens an introduction to the offered kinds.
 */
import { type ReactNode, useState } from 'react'
import { useFormCatalogue } from '#/domain/build/form/useFormCatalogue'
import { baseModelOf, getSupportedModels } from '#/domain/forms/model/baseModel'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ItemsProps } from '../ItemProps'
import styles from './CnetSettingsPanel.module.css'
import { CnetStrengthSlider } from './CnetStrengthSlider'
import { nameOfKind, pictureOfKind } from './controlKinds'
import {
  type ControlledItem,
  findRefusal,
  isOldKind,
  offeredKinds,
  setStrength,
  toggleKind,
} from './controlRules'
import { FeatureIntroduction } from './FeatureIntroduction'

/**
 * The keys are the results of `findRefusal`. `satisfies` keeps them exact, so `REFUSALS[refusal]`
 * is checked against what that function can return.
 */
const REFUSALS = {
  taken: 'FormV2_Image_Tooltip_Feature_Extracted',
  full: 'FormV2_Image_Tooltip_Extracted_Maximum',
} satisfies Record<string, TextKey>

interface CnetSettingsPanelProps extends ItemsProps {
  item: ControlledItem
  /** Comes first. */
  children?: ReactNode
}

/** What to take from a picture: a press adds a kind, its slider says how much. */
export function CnetSettingsPanel({ item, items, onChange, children }: CnetSettingsPanelProps) {
  const [isExplained, setIsExplained] = useState(false)
  // Empty for a face of a group photo. The info button and the upper cards are then left out, and
  // only older kinds can show.
  const offered = offeredKinds(item)
  // Taken from what the item holds, not from a list of choices. Once an older kind is removed its
  // card is gone, and nothing here can add it again.
  const old = item.cnets.filter(({ cnetId }) => isOldKind(cnetId))
  const cardProps = { item, items, onChange }
  return (
    <div className={styles.panel}>
      {children}
      <header className={styles.header}>
        <h3>{i18n.get('FormV2_Image_Feature_Extract')}</h3>
        {offered.length > 0 && (
          <Tooltip content={i18n.get('FormV2_Image_Tooltip_Feature')}>
            <button
              type="button"
              aria-label={i18n.get('FormV2_Image_Tooltip_Feature')}
              aria-expanded={isExplained}
              className={styles.info}
              onClick={() => setIsExplained(!isExplained)}
            >
              <SvgIcon icon="base-info" size={16} />
            </button>
          </Tooltip>
        )}
      </header>
      {offered.length > 0 && (
        <div className={styles.kinds}>
          {offered.map(kind => (
            <KindCard key={kind} {...cardProps} kind={kind} />
          ))}
        </div>
      )}
      {old.length > 0 && (
        <>
          <p className={styles.note}>{i18n.get('FormV2_Image_Hint_Compatibility')}</p>
          <div className={styles.kinds}>
            {old.map(({ cnetId }) => (
              <KindCard key={cnetId} {...cardProps} kind={cnetId} />
            ))}
          </div>
        </>
      )}
      {isExplained && <FeatureIntroduction kinds={offered} />}
    </div>
  )
}

interface KindCardProps extends ItemsProps {
  item: ControlledItem
  kind: string
}

function KindCard({ item, items, onChange, kind }: KindCardProps) {
  const controlNets = useFormCatalogue(state => state.controlNets)
  const name = nameOfKind(kind, controlNets)
  // Undefined if the item does not take this kind; the slider then stands at 0, and moving it adds
  // the kind with the chosen strength.
  const held = item.cnets.find(({ cnetId }) => cnetId === kind)
  // Undefined for a kind the item already holds, so a held card can always be changed or removed.
  // With four kinds held, those four cards keep working while the free ones report 'full' or
  // 'taken'.
  const refusal = findRefusal(items, item, kind)
  const isOld = isOldKind(kind)
  const net = controlNets.find(({ id }) => id === kind)
  // With an empty catalogue no card is marked, as nothing is known about support yet. Older kinds
  // are never marked. The mark is a warning only and does not stop a press.
  const isUnsupported =
    !isOld && controlNets.length > 0 && !getSupportedModels(net).includes(baseModelOf(items))
  // Serves both the slider and the delete button, which passes 0 to remove the kind.
  const change = (strength: number) => onChange(present => setStrength(present, item.id, kind, strength))
  // A refusal comes first because it explains why a press does nothing; missing support is told
  // only when the press would work.
  const hint = refusal
    ? i18n.get(REFUSALS[refusal])
    : isUnsupported && i18n.get('FormV2_Image_Tooltip_Extracte_Unsupported', { name })

  // The button is `aria-disabled` rather than `disabled`, so it stays focusable and its click
  // handler has to stop refused kinds itself. Older kinds ignore the press too, and their slider
  // ends at 0.5, which leaves the delete button as the one way to remove them.
  return (
    <div className={classNames(styles.kind, held && styles.held, refusal && styles.refused)}>
      <Tooltip content={hint}>
        <button
          type="button"
          aria-pressed={held !== undefined}
          aria-disabled={refusal !== undefined}
          className={styles.press}
          onClick={() => refusal || isOld || onChange(present => toggleKind(present, item, kind))}
        >
          <img src={pictureOfKind(kind, controlNets)} alt="" className={styles.picture} />
          {isUnsupported && <SvgIcon icon="base-warning" size={16} className={styles.warning} />}
          <span className={styles.name}>{name}</span>
        </button>
      </Tooltip>
      {isOld && (
        <Tooltip content={i18n.get('FormV2_Image_Tooltip_Delete_OldCnet')}>
          <button
            type="button"
            aria-label={`${i18n.get('Common_Delete_Action')}: ${name}`}
            className={styles.delete}
            onClick={() => change(0)}
          >
            <SvgIcon icon="base-close" size={12} />
          </button>
        </Tooltip>
      )}
      <CnetStrengthSlider
        value={held?.strength ?? 0}
        min={isOld ? 0.5 : 0}
        label={name}
        disabled={refusal !== undefined}
        onChange={change}
      />
    </div>
  )
}
