/*
 * Puts a confirmation panel on the drawer stack, centred by the grid of the drawer's body. The
 * returned function is a new one at each render, so it makes a poor effect dependency.
 */
import type { ReactNode } from 'react'
import { drawerStackRef } from '#/ui-kit/drawerStackRef'
import { StackModalPanel, type StackModalPanelProps } from './StackModalPanel'

const CENTERED_DRAWER = {
  placement: 'bottom',
  height: '100%',
  bodyStyle: { display: 'grid', placeItems: 'center', background: 'transparent' },
  maskStyle: { background: 'rgba(0, 0, 0, 0.3)', backdropFilter: 'blur(8px)' },
  escToExit: true,
}

/** Gives a function that asks for a confirmation in the wide layout. */
export function useStackConfirm() {
  return function open(
    title: ReactNode,
    content: ReactNode,
    okText?: ReactNode,
    okClickFunc?: () => void,
    extra?: Partial<StackModalPanelProps>,
  ): void {
    // `extra` is spread last and wins: an `okButtonProps` in it replaces the whole object,
    // `okText` and `okClickFunc` included.
    drawerStackRef.pushStack({
      type: 'ss',
      visible: true,
      drawerAttributes: CENTERED_DRAWER,
      content: (
        <StackModalPanel title={title} content={content} okButtonProps={{ okText, okClickFunc }} {...extra} />
      ),
    })
  }
}
