import { useEffect } from 'react'
import { ElementId } from '#/foundation/markers'
import { usePopupStackStore } from '#/navigation/popupStack'
import { findScreen } from '../screenRegistry'
import { stopStrayTaps } from './stopStrayTaps'

/** More popups than this on top of each other: those further down are not drawn. */
const LIVE_POPUPS = 4

/** Draws the open popups, later ones over earlier ones. */
export function PopupStackRenderer() {
  const stack = usePopupStackStore(state => state.stack)
  useEffect(stopStrayTaps, [])
  return (
    <div id={ElementId.popupStack}>
      {stack.map(({ id, props, key, visible, freeze }, index) => {
        const { Component } = findScreen(id)
        return (
          <Component
            {...props}
            key={key}
            visible={visible}
            freeze={freeze || index < stack.length - LIVE_POPUPS}
            __id={key}
          />
        )
      })}
    </div>
  )
}
