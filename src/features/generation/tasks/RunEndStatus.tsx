import { useEffect, useState } from 'react'
import { taskStateEmitter } from '#/foundation/events/taskEvents'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import styles from './RunEndStatus.module.css'

/** Screen readers hear how a run has ended, wherever the user is. Others see it at the entrance to the tasks. */
export function RunEndStatus() {
  const [text, setText] = useState<TextKey>()

  useEffect(() => {
    const stops = [
      // The same words again would not be read.
      taskStateEmitter.on('create', () => setText(undefined)),
      taskStateEmitter.on('turn_success', () => setText('Generate_Result_Finish_Notify')),
      taskStateEmitter.on('turn_failure', () => setText('Business_GenerateFailed_Text')),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])

  return (
    <p role="status" className={styles.status} data-react-aria-top-layer="true">
      {text && i18n.get(text)}
    </p>
  )
}
