/*
 * Fills the shared page footer with a closing call to start and passes `foot` through to it. The
 * button to the documentation appears when an address for it exists, so `openApiDocs` is not
 * offered without one; the start button is there either way.
 */
import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PageFooter } from '#/navigation/PageFooter'
import { Button } from '#/ui-kit/controls/Button'
import { apiDocsUrl, openApiDocs } from './apiDocs'

export function Closing({ onStart, foot }: { onStart: () => void; foot?: ReactNode }) {
  return (
    <PageFooter
      title={i18n.get('Commercial_PlanB_Banner_Title_Description')}
      text={i18n.get('Commercial_PlanB_Banner_Description')}
      foot={foot}
    >
      <Button size="large" onClick={onStart}>
        {i18n.get('Commercial_PlanB_Banner_CTA_Start_Button')}
      </Button>
      {apiDocsUrl() && (
        <Button type="outline" size="large" onClick={openApiDocs}>
          {i18n.get('Commercial_PlanB_Banner_CTA_Documents_Button')}
        </Button>
      )}
    </PageFooter>
  )
}
