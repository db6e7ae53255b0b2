/*
 * Renders the entries of STEPS as an ordered list, between an introduction and a button that both
 * lead to the documentation. Both depend on the address from apiDocsUrl; without one, the steps
 * stand alone. The button doesn't pass that address on: openApiDocs works it out again at the
 * click.
 */
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { apiDocsUrl, openApiDocs } from './apiDocs'
import { Section } from './Section'
import styles from './Tutorial.module.css'

/**
 * The label of a step comes from its own text key, not from its place in the array, so whoever
 * moves an entry must keep the step keys in order. That key is also React's key.
 */
const STEPS: { step: TextKey; title: TextKey; text: TextKey; icon: IconName }[] = [
  {
    step: 'Commercial_PlanB_Tutorial_Step1_Description',
    title: 'Commercial_PlanB_Tutorial_Login_Description',
    text: 'Commercial_PlanB_Tutorial_Login_Des_Description',
    icon: 'base-user',
  },
  {
    step: 'Commercial_PlanB_Tutorial_Step2_Description',
    title: 'Commercial_PlanB_Tutorial_Keys_Description',
    text: 'Commercial_PlanB_Tutorial_Keys_Des_Description',
    icon: 'base-key',
  },
  {
    step: 'Commercial_PlanB_Tutorial_Step3_Description',
    title: 'Commercial_PlanB_Tutorial_App_Description',
    text: 'Commercial_PlanB_Tutorial_App_Des_Description',
    icon: 'base-apps',
  },
  {
    step: 'Commercial_PlanB_Tutorial_Step4_Description',
    title: 'Commercial_PlanB_Tutorial_Integrate_Button',
    text: 'Commercial_PlanB_Tutorial_Integrate_Des_Description',
    icon: 'base-send',
  },
]

/** From an account to the first picture. */
export function Tutorial() {
  // A reader in zh-CN gets one address and all others get another, so documentation can exist for
  // some readers and be missing for the rest. An empty address passes through both "docs &&"
  // expressions as an empty string, which shows nothing.
  const docs = apiDocsUrl()
  return (
    <Section
      title={i18n.get('Commercial_PlanB_Tutorial_Title_Description')}
      text={docs && i18n.getHtml('Commercial_PlanB_Tutorial_Des_Description', { link: docs })}
    >
      <ol className={styles.steps}>
        {STEPS.map(({ step, title, text, icon }) => (
          <li key={step} className={styles.step}>
            <span className={styles.icon}>
              <SvgIcon icon={icon} size={24} />
            </span>
            <div>
              <p className={styles.number}>{i18n.get(step)}</p>
              <h3 className={styles.title}>{i18n.get(title)}</h3>
              <p className={styles.text}>{i18n.get(text)}</p>
            </div>
          </li>
        ))}
      </ol>
      {docs && (
        <Button
          type="secondary"
          size="large"
          block
          icon="base-arrowRight"
          iconPosition="right"
          className={styles.docs}
          onClick={openApiDocs}
        >
          {i18n.get('Commercial_PlanB_Tutorial_CTA_Description')}
        </Button>
      )}
    </Section>
  )
}
