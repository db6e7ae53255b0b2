/*
 * Keeps the chosen language in state and shows the request written in it, beside a button that
 * copies exactly the text on display. All the versions are built together from the API's address,
 * and the switch only picks one of them.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { Button } from '#/ui-kit/controls/Button'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { apiSite } from './apiSite'
import { Code } from './Code'
import { exampleRequests } from './exampleRequests'
import styles from './RequestExamples.module.css'
import { Section } from './Section'

/**
 * Taken from what exampleRequests returns: a language renamed or removed there fails to compile in
 * LANGUAGES. One that is added there compiles, but stays out of the switch until it is listed
 * here.
 */
type Language = keyof ReturnType<typeof exampleRequests>
const LANGUAGES: { key: Language; label: string }[] = [
  { key: 'Javascript', label: 'JavaScript' },
  { key: 'Python', label: 'Python' },
  { key: 'Curl', label: 'cURL' },
]

/** The same request in three languages, ready to copy. */
export function RequestExamples() {
  const [language, setLanguage] = useState<Language>('Javascript')
  // The initializer runs for the first render only, so a change of language doesn't build the
  // texts again.
  const [examples] = useState(() => exampleRequests(apiSite()))
  const text = examples[language]
  return (
    <Section
      title={i18n.get('Commercial_PlanB_API_Demo_Title_Description')}
      text={i18n.get('Commercial_PlanB_API_Demo_Des_Description')}
    >
      <SegmentSwitch
        className={styles.languages}
        items={LANGUAGES}
        activeKey={language}
        onChange={setLanguage}
        aria-label={i18n.get('Commercial_PlanB_API_Demo_Title_Description')}
      />
      <div className={styles.box}>
        <Code text={text} className={styles.code} />
        <Button
          type="dark_secondary"
          size="small"
          icon="base-copy"
          className={styles.copy}
          onClick={() => void copyTextFunc(text, i18n.get('CreditsInvite_Copied_Validation'))}
        >
          {i18n.get('Common_Copy_Action')}
        </Button>
      </div>
    </Section>
  )
}
