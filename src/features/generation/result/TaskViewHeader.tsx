import type { ReactNode } from 'react'
import { popStack } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import styles from './TaskView.module.css'

/** The way back, and what can be done with the result. */
export function TaskViewHeader({ children }: { children?: ReactNode }) {
  const goBack = () => void popStack()
  return <Header onBack={goBack} end={children} className={styles.header} />
}
