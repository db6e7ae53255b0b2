/*
 * Shows the kinds an item takes from its picture as chips with picture, name and strength.
 * Hovering over a usable chip brings up a slider, and its new value travels through
 * `onStrengthChange` into `setStrength`, which `onChange` receives as a function of the items. An
 * item without kinds gets a button with `emptyText`, or nothing at all if there is no such text.
 */
import { useFormCatalogue } from '#/domain/build/form/useFormCatalogue'
import type { CnetSetting } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import type { ChangeItems } from '../ItemProps'
import { SettlingList } from '../SettlingList'
import styles from './CnetChipList.module.css'
import { CnetStrengthSlider } from './CnetStrengthSlider'
import { nameOfKind, pictureOfKind } from './controlKinds'
import { type ControlledItem, setStrength } from './controlRules'

interface CnetChipListProps {
  item: ControlledItem
  onChange: ChangeItems
  /** Stands where nothing is taken yet. */
  emptyText?: string
  /** Leads to where one chooses it. */
  onPressEmpty?: () => void
  /** There is no picture yet that something could be taken from. */
  isFaint?: boolean
}

/** What is taken from a picture, and how much of it. */
export function CnetChipList({ item, onChange, emptyText, onPressEmpty, isFaint }: CnetChipListProps) {
  // `SettlingList` is not mounted while the item is empty, so the first chip to arrive counts as
  // there from the start and gets no enter class.
  if (item.cnets.length === 0) {
    if (!emptyText) return null
    return (
      <button type="button" className={styles.empty} onClick={onPressEmpty}>
        <SvgIcon icon="base-warning" size={16} />
        {emptyText}
      </button>
    )
  }
  // The slider goes down to 0, and `setStrength` takes 0 as removal: the chip then leaves the
  // list. The kind is the key, so an item may hold a kind once.
  return (
    <SettlingList
      className={classNames(styles.list, isFaint && styles.faint)}
      items={item.cnets}
      keyOf={({ cnetId }) => cnetId}
      render={cnet => (
        <CnetChip
          cnet={cnet}
          onStrengthChange={strength => onChange(items => setStrength(items, item.id, cnet.cnetId, strength))}
        />
      )}
    />
  )
}

interface CnetChipProps {
  cnet: CnetSetting
  onStrengthChange: (strength: number) => void
}

function CnetChip({ cnet: { cnetId, strength, disabled }, onStrengthChange }: CnetChipProps) {
  // Built-in labels and pictures win over the catalogue. For a kind that is in neither, the name
  // is empty and the picture is the general one.
  const controlNets = useFormCatalogue(state => state.controlNets)
  const name = nameOfKind(cnetId, controlNets)
  // Shared by both forms of the chip, which differ in what follows the name: a forbidden sign or
  // the strength.
  const words = (
    <>
      <img src={pictureOfKind(cnetId, controlNets)} alt="" className={styles.picture} />
      <span className={styles.name}>{name}</span>
    </>
  )
  // The flag is stored with the setting itself, whereas `CnetSettingsPanel` works out support from
  // the base model. Such a chip offers no slider, only a tooltip that says why.
  if (disabled) {
    return (
      <Tooltip content={i18n.get('FormV2_Image_Tooltip_Extracte_Unsupported', { name })}>
        <button type="button" className={classNames(styles.chip, styles.unsupported)}>
          {words}
          <SvgIcon icon="base-forbidden" size={16} className={styles.strength} />
        </button>
      </Tooltip>
    )
  }
  return (
    <HoverCard
      isOnlyTrigger
      label={name}
      position="bottom"
      offset={4}
      card={() => (
        <div className={styles.slider}>
          <CnetStrengthSlider value={strength} label={name} onChange={onStrengthChange} />
        </div>
      )}
    >
      <button type="button" className={styles.chip}>
        {words}
        <b className={styles.strength}>{strength}</b>
      </button>
    </HoverCard>
  )
}
