/*
 * Loads one film by its id and shows it as a FilmScreen with a single entry. A film handed over in
 * data appears at once, while the request still runs and replaces it with the server's answer.
 * Until there is a film, the page shows a spinner, a failure with a retry, or a notice that the
 * film is gone.
 */
import { useEffect, useState } from 'react'
import { dataOf } from '#/foundation/api/dataOf'
import { faceSwapTemplateApi } from '#/foundation/api/faceSwapTemplateApi'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { emptyList } from '#/foundation/state/pagedList'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { FilmScreen } from './FilmScreen'
import styles from './TemplateDetail.module.css'

export interface TemplateDetailProps {
  faceSwapId: Id
  data?: FaceSwapTemplate
  /** Made from a video of the user's own: nobody else's business. */
  isOwn?: boolean
}

/** A single film: a shared one, or one of the user's own. */
export function TemplateDetail({ faceSwapId, data, isOwn }: TemplateDetailProps) {
  // Three states: undefined while no answer has come, null when the server has no such film, else
  // the film itself.
  const [template, setTemplate] = useState<FaceSwapTemplate | null | undefined>(data)
  // Its value is never shown. Being a dependency of the effect, a higher number sends the request
  // again.
  const [tries, setTries] = useState(0)
  const [isFailed, setIsFailed] = useState(false)
  const goBack = usePopupBack(PopupId.FaceSwapDetailPopup, '/faceswap')

  // Runs for each new id and each retry, and clears the old failure first so that the spinner
  // comes back. If a retry overtakes a slow request, the late answer finds isCurrent false and
  // changes nothing.
  useEffect(() => {
    let isCurrent = true
    setIsFailed(false)
    fetchTemplate(faceSwapId).then(
      found => isCurrent && setTemplate(found),
      error => {
        // Logged even if the user has left; only the state is guarded.
        logger.error(LogCategory.BASIC, `The film ${faceSwapId} could not be loaded`, error)
        if (isCurrent) setIsFailed(true)
      },
    )
    return () => {
      isCurrent = false
    }
  }, [faceSwapId, tries])

  // Asked before isFailed, so a failed request does not take away a film that came with data.
  if (template) {
    return (
      <FilmScreen
        films={{ ...emptyList<FaceSwapTemplate>(), items: [template], hasMore: false }}
        startId={template.id}
        generatePlace="detail"
        isOwn={isOwn}
        onBack={goBack}
      />
    )
  }
  // Strictly null: undefined means that the answer is still awaited, and must not be taken for a
  // film that is gone.
  const isGone = template === null
  return (
    <div className={styles.page} data-tone={isGone || isFailed ? undefined : 'night'}>
      <Header onBack={goBack} />
      <div className={styles.middle}>
        {isGone && <ErrorView type={ErrorViewType.FACE_SWAP_DETAIL_PAGE_EMPTY} imageSize="large" />}
        {!isGone && isFailed && <LoadFailure onRetry={() => setTries(tries + 1)} />}
        {!isGone && !isFailed && <Spinner size={36} color="white" />}
      </div>
    </div>
  )
}

async function fetchTemplate(id: Id): Promise<FaceSwapTemplate | null> {
  return dataOf(await faceSwapTemplateApi.faceSwapDetail(id))
}
