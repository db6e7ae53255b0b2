import { useEffect, useEffectEvent } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { replaceScreen } from '#/navigation/popupStack'
import { useIsCovered } from '#/navigation/useIsCovered'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import styles from './details.module.css'

/** They move a cursor or a film there. */
const KEEPS_ARROWS = 'input, textarea, select, video, [contenteditable], [role=slider], [role=menu]'

interface StepArrowsProps<Work> {
  /** The list that the open one was chosen from, as it was then. */
  list: readonly Work[]
  isOpen: (work: Work) => boolean
  /** What the screen gets in order to show another one. */
  paramsOf: (work: Work) => object
}

/** Lead on in the list that a work was opened from, as the arrow keys do. There is none where the list ends. */
export function StepArrows<Work>({ list, isOpen, paramsOf }: StepArrowsProps<Work>) {
  const screen = useInPopup()
  const isCovered = useIsCovered()
  const index = list.findIndex(isOpen)
  const previous = index > 0 ? list[index - 1] : undefined
  const next = index >= 0 ? list[index + 1] : undefined
  const show = (work?: Work) => work && typeof screen === 'string' && replaceScreen(screen, paramsOf(work))

  const press = useEffectEvent((event: KeyboardEvent) => {
    const { key, target, defaultPrevented } = event
    const isForBrowser = event.ctrlKey || event.metaKey || event.altKey || event.shiftKey
    if (isCovered || defaultPrevented || isForBrowser || (key !== 'ArrowLeft' && key !== 'ArrowRight')) return
    if (target instanceof Element && target.closest(KEEPS_ARROWS)) return
    event.preventDefault()
    show((key === 'ArrowRight') !== isMirrored() ? next : previous)
  })
  useEffect(() => {
    const listen = (event: KeyboardEvent) => press(event)
    window.addEventListener('keydown', listen)
    return () => window.removeEventListener('keydown', listen)
  }, [])

  if (screen === false) return null
  return (
    <>
      {previous && <Arrow onPress={() => show(previous)} />}
      {next && <Arrow isNext onPress={() => show(next)} />}
    </>
  )
}

const isMirrored = () => document.dir === 'rtl'

function Arrow({ isNext = false, onPress }: { isNext?: boolean; onPress: () => void }) {
  const label = i18n.get(isNext ? 'Imagedetail_Toggle_Tip' : 'Imagedetail_Previous_Tip')
  return (
    <Tooltip content={label} buttonText={isNext === isMirrored() ? '←' : '→'}>
      <Button
        type="plain"
        icon={isNext ? 'base-arrowRight' : 'base-arrowLeft'}
        aria-label={label}
        className={isNext ? styles.next : styles.previous}
        onClick={onPress}
      />
    </Tooltip>
  )
}
