import { useContext, useEffect, useEffectEvent, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { StateKeeperContext } from '#/foundation/state/StateKeeperContext'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { replaceScreen } from '#/navigation/popupStack'
import { useIsCovered } from '#/navigation/useIsCovered'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import styles from './details.module.css'

/** They move a cursor or a film there. */
const KEEPS_ARROWS = 'input, textarea, select, video, [contenteditable], [role=slider], [role=menu]'

const KEPT_AS = 'steps'
/** So far one can walk on, to both sides, after a reload. */
const KEPT_STEPS = 100

interface StepArrowsProps {
  /** What the open one was chosen from, as it was then. Empty if nobody knows. */
  ids: readonly string[]
  openId: string
  /** What the screen gets in order to show another one. */
  paramsOf: (id: string) => object
}

/** Lead on in the list that a work was opened from, as the arrow keys do. There is none where the list ends. */
export function StepArrows({ ids, openId, paramsOf }: StepArrowsProps) {
  const screen = useInPopup()
  const isCovered = useIsCovered()
  const list = useKeptList(ids, openId)
  const index = list.indexOf(openId)
  const previous = index > 0 ? list[index - 1] : undefined
  const next = index >= 0 ? list[index + 1] : undefined
  const show = (id?: string) => id && typeof screen === 'string' && replaceScreen(screen, paramsOf(id))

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

/** No address says what a work was opened from: the layout keeps it for a reload, and for the step forward. */
function useKeptList(ids: readonly string[], openId: string): readonly string[] {
  const keeper = useContext(StateKeeperContext)
  const [kept] = useState(() => keeper?.read(KEPT_AS) as { ids: string } | undefined)
  const list = ids.length > 0 ? ids : (kept?.ids.split(' ') ?? [])
  const place = list.indexOf(openId)
  const near = list.slice(Math.max(0, place - KEPT_STEPS), place + KEPT_STEPS + 1).join(' ')
  useEffect(() => {
    if (near) return keeper?.follow(KEPT_AS, () => ({ ids: near }), neverChanges)
  }, [keeper, near])
  return list
}

const neverChanges = () => () => {}

const isMirrored = () => document.dir === 'rtl'

function Arrow({ isNext = false, onPress }: { isNext?: boolean; onPress: () => void }) {
  const label = i18n.get(isNext ? 'Imagedetail_Toggle_Tip' : 'Imagedetail_Previous_Tip')
  return (
    <Tooltip content={label} buttonText={isNext === isMirrored() ? '←' : '→'}>
      <Button
        type="shadow"
        icon={isNext ? 'base-arrowRight' : 'base-arrowLeft'}
        aria-label={label}
        className={isNext ? styles.next : styles.previous}
        onClick={onPress}
      />
    </Tooltip>
  )
}
