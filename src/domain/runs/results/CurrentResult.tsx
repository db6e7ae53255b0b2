import type { CSSProperties } from 'react'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { usePairNow } from '../actions/enhancements'
import { ResultBottomActions } from '../actions/ResultBottomActions'
import type { Result } from '../model/readResult'
import { THUMB_PX } from '../ResultGlow'
import styles from './CurrentResult.module.css'
import { openResult } from './openResult'
import { ResultCard } from './ResultCard'
import { WorkCorner } from './WorkCorner'

const COPY_PX = 1000

interface CurrentResultProps {
  result: Result
  /** Those beside it where it stands alone. */
  images: Result[]
  /** An app that is being built has its own ways on. */
  isInEditor?: boolean
}

/** A result as large as its column and the window allow, with what can be done next. */
export function CurrentResult({ images, isInEditor = false, ...props }: CurrentResultProps) {
  const result = usePairNow(props.result)
  const { task, width, height, stillUrl } = result
  return (
    <div className={styles.result} style={{ '--ratio': width / height } as CSSProperties}>
      <div className={styles.stage}>
        {stillUrl && <img src={cdnImageUrl(stillUrl, { resize: THUMB_PX })} alt="" className={styles.glow} />}
        <ResultCard
          result={result}
          origin="generate_result"
          copyWidth={COPY_PX}
          corner={isInEditor && <WorkCorner work={result} isSharpenable />}
          onPress={() => openResult(result, images)}
          className={styles.card}
        />
      </div>
      {task.isSuccess && !isInEditor && <ResultBottomActions result={result} />}
      {task.isPending && !isInEditor && <div className={styles.soon} />}
    </div>
  )
}
