/*
 * Builds the entries for one FaqCollapse: nine plain ones whose text keys differ only in their
 * number, then a tenth written out by itself. The tenth needs markup, since its answer carries the
 * contact address and sometimes a button.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { EndPlanButton } from '#/domain/plans/EndPlanButton'
import { canEndOnWeb } from '#/domain/plans/runningPlan'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { FaqCollapse } from '#/ui-kit/feedback/FaqCollapse'
import styles from './Questions.module.css'
import { Section } from './Section'

/**
 * "as const" keeps the numbers as literal types, so that 3 gives exactly
 * Commercial_PlanB_FAQ_Q3_Description and the compiler can check the key. Each number needs both a
 * Q and an A text.
 */
const PLAIN = [1, 2, 3, 4, 5, 6, 7, 8, 9] as const

/** The last answer holds the way out of a plan. */
export function Questions() {
  // Decides about the button in the tenth answer: an endDate of 0 rules it out before canEndOnWeb
  // is even asked.
  const billing = useCreditsStore(state => state.currentBilling)
  const email = brandResources.text.Vavuze_Contact_Email
  return (
    <Section
      title={i18n.get('Commercial_PlanB_FAQ_Description')}
      text={i18n.get('Commercial_PlanB_FAQ_Des_Description')}
      className={styles.questions}
    >
      <FaqCollapse
        iconPositon="right"
        data={[
          ...PLAIN.map(number => ({
            title: i18n.get(`Commercial_PlanB_FAQ_Q${number}_Description`),
            content: i18n.get(`Commercial_PlanB_FAQ_A${number}_Description`),
          })),
          {
            title: i18n.get('Commercial_PlanB_FAQ_Q10_Description'),
            content: (
              <>
                {i18n.getHtml('Commercial_PlanB_FAQ_A10_Description', { email })}
                {billing.endDate > 0 && canEndOnWeb(billing, 'developerApi') && (
                  <EndPlanButton page="developerApi" />
                )}
              </>
            ),
          },
        ]}
      />
    </Section>
  )
}
