import { useEffect, useState } from 'react'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import { UserScene, userSceneApi } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { RemixTemplateCard, RemixTemplateCardSkeleton } from '../templates/RemixTemplateCard'
import styles from './ContestTemplates.module.css'

const SKELETONS = ['1', '2', '3', '4', '5', '6']

/** Apps to begin with. */
export function ContestTemplates() {
  const { templates, isFailed, reload } = useTemplates()
  if (templates?.length === 0) return null
  return (
    <section>
      <h2 className={styles.title}>{i18n.get('Creator_Event_Page_Template_Title')}</h2>
      <p className={styles.words}>{i18n.get('Creator_Event_Page_Template_Text')}</p>
      {isFailed ? (
        <LoadFailure onRetry={reload} />
      ) : (
        <div className={styles.wall} aria-busy={!templates}>
          {templates?.map(template => (
            <RemixTemplateCard key={template.id} data={template} origin="creator_activity" />
          )) ?? SKELETONS.map(key => <RemixTemplateCardSkeleton key={key} />)}
        </div>
      )}
    </section>
  )
}

function useTemplates() {
  const [state, setState] = useState<{ templates?: UserSceneItem[]; isFailed?: boolean }>({})
  const [attempt, setAttempt] = useState(0)

  useEffect(() => {
    let isCurrent = true
    const fail = (reason: unknown) => {
      logger.error(LogCategory.PERSONAL, 'The templates of the contest could not be loaded', reason)
      if (isCurrent) setState({ isFailed: true })
    }
    userSceneApi.getUserSceneList({ scene: UserScene.Activity }).then(reply => {
      if (reply.code !== 0) fail(reply)
      else if (isCurrent) setState({ templates: reply.data.list })
    }, fail)
    return () => {
      isCurrent = false
    }
  }, [attempt])

  function reload() {
    setState({})
    setAttempt(attempt + 1)
  }

  return { ...state, reload }
}
