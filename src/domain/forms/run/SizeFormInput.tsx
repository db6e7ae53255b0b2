import { FORM_V2_SIZE_PRESETS } from '#/foundation/config/formConstants'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import type { FormItemOf } from '../model/FormItem'
import { FormItemCard } from './FormItemCard'
import styles from './SizeFormInput.module.css'
import { useRunForm } from './useRunForm'

/** The shapes that the creator leaves to the user. */
export function SizeFormInput({ item }: { item: FormItemOf<'size'> }) {
  const changeFormNode = useRunForm(state => state.changeFormNode)
  const offered = FORM_V2_SIZE_PRESETS.filter(({ sizeId }) => !((item.chooseSize >> Number(sizeId)) & 1))
  const chosen = offered.find(({ sizeId }) => sizeId === item.sizeId) ?? offered[0]
  return (
    <FormItemCard title={item.title}>
      <div className={styles.sizes}>
        {offered.map(preset => (
          <OptionItem
            key={preset.sizeId}
            option={preset}
            selected={preset === chosen}
            optionClassName={styles.size}
            renderOption={({ ratio, consumer }) => (
              <>
                <span className={styles.frame}>
                  <span className={styles.shape} style={consumer} />
                </span>
                <bdi>{ratio}</bdi>
              </>
            )}
            onClick={() => changeFormNode({ id: item.id, sizeId: preset.sizeId })}
          />
        ))}
      </div>
    </FormItemCard>
  )
}
