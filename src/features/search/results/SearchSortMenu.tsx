/*
 * Offers the orders for results in a popover behind a header button. The parent owns the chosen
 * order and hears of a new one through `handleChange`; only whether the menu is open is kept here.
 */
import { useEffect, useState } from 'react'
import type { ResultSortType } from '#/domain/posts/model/resultSort'
import { holdBack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Popover } from '#/ui-kit/controls/Popover'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SearchSortMenu.module.css'

interface SearchSortMenuProps {
  activeType: ResultSortType
  data: readonly { key: ResultSortType; name: string }[]
  hidden: boolean
  handleChange: (key: ResultSortType) => void
}

/** In which order results stand. */
export function SearchSortMenu({ activeType, data, hidden, handleChange }: SearchSortMenuProps) {
  const [isOpen, setIsOpen] = useState(false)
  // Undefined if the present order is not among the options; the button's label is then empty.
  const active = data.find(({ key }) => key === activeType)

  // While the menu is open, `holdBack` has a callback that closes it. What it returns is the
  // effect's cleanup, which runs on closing and on unmounting.
  useEffect(() => (isOpen ? holdBack(() => setIsOpen(false)) : undefined), [isOpen])

  // Has to stay below the hooks, since React needs the same hooks in each render.
  if (hidden) return null

  function choose(key: ResultSortType) {
    setIsOpen(false)
    handleChange(key)
  }

  return (
    <Popover
      trigger="click"
      position="br"
      popupVisible={isOpen}
      onVisibleChange={setIsOpen}
      aria-label={active?.name}
      popup={() => (
        <div className={styles.menu}>
          {data.map(({ key, name }) => (
            <button
              key={key}
              type="button"
              aria-pressed={key === activeType}
              className={styles.option}
              onClick={() => choose(key)}
            >
              {name}
              {key === activeType && <SvgIcon icon="base-check" size={18} />}
            </button>
          ))}
        </div>
      )}
    >
      <HeaderButton icon="base-sort" aria-label={active?.name ?? ''} className={styles.trigger} />
    </Popover>
  )
}
