/*
 * Requests the apps of one user scene and hands the whole reply object, not just its list, to the
 * wall below the heading.
 */
import { useReply } from '#/foundation/api/useReply'
import { UserScene, userSceneApi } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { TemplateWall } from '../creators/TemplateWall'
import styles from './ContestTemplates.module.css'

/** Apps to begin with. */
export function ContestTemplates() {
  const templates = useReply('templates of the contest', () =>
    userSceneApi.getUserSceneList({ scene: UserScene.Activity }),
  )
  // Only a loaded, empty list hides the section. While data is undefined the comparison is false,
  // so the heading and wall stay.
  if (templates.data?.list.length === 0) return null
  return (
    <section>
      <h2 className={styles.title}>{i18n.get('Creator_Event_Page_Template_Title')}</h2>
      <p className={styles.words}>{i18n.get('Creator_Event_Page_Template_Text')}</p>
      <TemplateWall templates={templates} origin="creator_activity" />
    </section>
  )
}
