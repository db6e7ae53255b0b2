import { i18n } from '#/foundation/i18n/i18n'
import styles from './ContestGuide.module.css'

/** How to take part, step by step. */
export const ContestGuide = () => (
  <section>
    <h2 className={styles.title}>{i18n.get('Creator_Event_Page_Guide_Title')}</h2>
    <ol className={styles.steps}>
      <li>
        <div>
          {i18n.get('Creator_Event_Page_Guide_Text1')} <b>{i18n.get('Creator_Event_Page_Guide_Text2')}</b>
          <ul className={styles.parts}>
            <li>{i18n.get('Creator_Event_Page_Guide_Text3')}</li>
            <li>{i18n.get('Creator_Event_Page_Guide_Text4')}</li>
            <li>{i18n.get('Creator_Event_Page_Guide_Text5')}</li>
          </ul>
        </div>
      </li>
      <li>
        <div>
          <b>{i18n.get('Creator_Event_Page_Guide_Text6')}</b> {i18n.get('Creator_Event_Page_Guide_Text7')}
        </div>
      </li>
      <li>
        <div>
          <b>{i18n.get('Creator_Event_Page_Guide_Text8')}</b> {i18n.get('Creator_Event_Page_Guide_Text9')}
        </div>
      </li>
      <li>
        <div>{i18n.getHtml('Creator_Event_Page_Guide_Text10')}</div>
      </li>
      <li>
        <div>{i18n.getHtml('Creator_Event_Page_Guide_Text11')}</div>
      </li>
      <li>
        <div>{i18n.getHtml('Creator_Event_Page_Guide_Text12')}</div>
      </li>
    </ol>
  </section>
)
