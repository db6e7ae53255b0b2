import { EnhanceButton } from '../actions/EnhanceButton'
import { ResultCorner } from '../actions/ResultCorner'
import type { Result } from '../model/readResult'

interface WorkCornerProps {
  work: Result
  /** Only what was made with the present version can still become the cover. */
  isSharpenable: boolean
}

/** The tools of what a test run has made: nobody else can open it yet, so it can't be shared. */
export const WorkCorner = ({ work, isSharpenable }: WorkCornerProps) => (
  <ResultCorner result={work} origin="history" isShareable={false}>
    {isSharpenable && <EnhanceButton result={work} type="shadow" />}
  </ResultCorner>
)
