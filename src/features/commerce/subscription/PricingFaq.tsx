/*
 * Shows four questions with their answers in a collapsible list. The texts come from the
 * translations, and two answers can hold a control: the first opens the terms of service, the
 * third can offer to end the running plan.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { EndPlanButton } from '#/domain/plans/EndPlanButton'
import { canEndOnWeb } from '#/domain/plans/runningPlan'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { FaqCollapse } from '#/ui-kit/feedback/FaqCollapse'
import styles from './PricingFaq.module.css'

/** What people ask before they pay, and how they end what they pay for. */
export function PricingFaq() {
  // Needed for the third answer alone. Its button takes an end date above 0 as well as a plan that
  // can end on the web, so with an endDate of 0 the answer is text only. RunningPlan shows the
  // same button without looking at the date.
  const billing = useCreditsStore(state => state.currentBilling)
  // The terms open as a popup on the stack, which is why the first answer holds a button and not a
  // link.
  return (
    <section className={styles.section}>
      <h2 className={styles.title}>{i18n.get('CreditsPlan_PriceDialog_FAQ_Title')}</h2>
      <FaqCollapse
        data={[
          {
            title: i18n.get('CreditsPlan_PriceDialog_Questions1_Text'),
            content: (
              <>
                {i18n.getHtml('CreditsPlan_PriceDialog_Answers1_Text')}{' '}
                <button
                  type="button"
                  className={styles.link}
                  onClick={() => openStack(PopupId.TermsOfService)}
                >
                  {i18n.get('SupportPolicy_ServicesTerm_Link')}
                </button>
              </>
            ),
          },
          {
            title: i18n.get('CreditsPlan_PriceDialog_Questions2_Text'),
            content: i18n.get('CreditsPlan_PriceDialog_Answers2_Text'),
          },
          {
            title: i18n.get('CreditsPlan_PriceDialog_Questions3_Text'),
            content: (
              <>
                {i18n.getHtml('CreditsPlan_PriceDialog_Answers3_Text')}
                {billing.endDate > 0 && canEndOnWeb(billing) && <EndPlanButton />}
              </>
            ),
          },
          {
            title: i18n.get('CreditsPlan_PriceDialog_Questions4_Text'),
            content: i18n.getHtml('CreditsPlan_PriceDialog_Answers4_Text'),
          },
        ]}
      />
    </section>
  )
}
