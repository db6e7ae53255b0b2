/*
 * Shows the sizes on offer and writes the pressed one to the run form under the item's id. If the
 * stored size is not on offer, the first one is shown as chosen, and outside the phone look an
 * effect also stores it.
 */
import { useEffect } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import type { FormItemOf } from '../model/FormItem'
import { FormItemCard } from './FormItemCard'
import { useFormLook } from './formLook'
import { offeredSizes } from './offeredSizes'
import styles from './SizeFormInput.module.css'
import { useRunForm } from './useRunForm'

/** The shapes that the creator leaves to the user. */
export function SizeFormInput({ item }: { item: FormItemOf<'size'> }) {
  const changeFormNode = useRunForm(state => state.changeFormNode)
  const offered = offeredSizes(item)
  const hasRoom = useFormLook() !== 'phone'
  const chosen = offered.find(({ sizeId }) => sizeId === item.sizeId) ?? offered[0]
  // Undefined when there is nothing to write: in the phone look, when the stored size is on offer,
  // or when none is offered.
  const correction = hasRoom && chosen?.sizeId !== item.sizeId ? chosen?.sizeId : undefined

  // The store is changed after the render, not during it. Once the item comes back with the new
  // size, `correction` is undefined and the effect does nothing.
  useEffect(() => {
    if (correction) changeFormNode({ id: item.id, sizeId: correction })
  }, [correction])

  return (
    <FormItemCard title={item.title} titleOf={item}>
      <div className={classNames(styles.sizes, hasRoom && styles.chips)}>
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
