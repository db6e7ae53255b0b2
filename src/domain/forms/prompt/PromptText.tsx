import type { DescriptionInput } from '#/foundation/api/records/forms'
import styles from './PromptText.module.css'
import { promptTokens } from './promptTokens'

interface Props {
  text: string
  inputs: DescriptionInput[]
  /** Inputs look like the words around them. */
  isPlain?: boolean
}

/** A prompt to read, with its inputs highlighted. */
export function PromptText({ text, inputs, isPlain = false }: Props) {
  return (
    <span dir="auto" className={styles.prompt}>
      {promptTokens(text, inputs).map(({ type, value, at }) =>
        type === 'input' && !isPlain ? (
          <bdi key={at} className={styles.input}>
            {value}
          </bdi>
        ) : (
          value
        ),
      )}
    </span>
  )
}
