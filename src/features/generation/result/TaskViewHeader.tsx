import type { ReactNode } from 'react'
import { usePopupStackStore } from '#/mobile/navigation/usePopupStackStore'
import { Header } from '#/ui-kit/controls/Header'

/** The way back, and what can be done with the result. */
export function TaskViewHeader({ children }: { children?: ReactNode }) {
  return <Header onBack={() => void usePopupStackStore.getState().popStack()} end={children} />
}
