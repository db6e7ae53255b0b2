/*
 * Offers the beginnings of a new app: an empty form, an empty workflow, or a copy of a recommended
 * app. The first two close this popup and open their builder in a new tab. The recommended apps
 * are fetched below them, normalized into cards and copied one at a time through `copyIntoEditor`.
 * Both ways ask for a login first.
 */
import { useState } from 'react'
import { openLoginWithReason, requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { copyIntoEditor } from '#/domain/apps/remix/copyIntoEditor'
import { publicationApi } from '#/foundation/api/publicationApi'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { addressOf, isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BuildEntrance.module.css'

const CARD_PX = 200

/**
 * `as const` keeps the ids as literals, from which `begin` takes the type of its parameter, while
 * `satisfies` still checks each row. Rows whose screen is not built are filtered out when the list
 * is rendered.
 */
const BEGINNINGS = [
  {
    id: PopupId.FormBuilder,
    icon: 'base-apps',
    title: 'Workflow_Entrance_FormApp',
    text: 'Build_Form_Text',
  },
  {
    id: PopupId.WorkflowBuilder,
    icon: 'base-link',
    title: 'Workflow_Entrance_WorkFlowApp',
    text: 'Build_Node_Text',
  },
] as const satisfies { id: PopupId; icon: IconName; title: string; text: string }[]

/** Where a new app begins: as a form, as a workflow, or as a copy of somebody else's. Each opens in a tab of its own. */
export function BuildEntrance() {
  // Having a user name is what counts as signed in here. Reduced to a boolean, it causes no
  // rerender when one name replaces another.
  const hasName = useUserStore(({ userState }) => Boolean(userState.userName))

  function begin(id: (typeof BEGINNINGS)[number]['id']) {
    // Ends here without a name: the login opens, and neither the popup is closed nor a tab opened
    // by this press.
    if (!hasName) return openLoginWithReason('create_click')
    void popStack(PopupId.BuildEntrance)
    // A screen without an address falls back to the root page.
    openInNewTab(addressOf(id, {}) ?? '/')
  }

  return (
    <section className={styles.sheet}>
      <header className={styles.header}>
        <h1 className={styles.title}>{i18n.get('Build_EntranceModal_Title_New')}</h1>
        <Button
          type="function"
          size="small"
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          onClick={() => void popStack(PopupId.BuildEntrance)}
        />
      </header>
      <ul className={styles.beginnings}>
        {BEGINNINGS.filter(({ id }) => isScreenBuilt(id)).map(({ id, icon, title, text }) => (
          <li key={id} className={styles.beginning}>
            <SvgIcon icon={icon} size={28} className={styles.icon} />
            <h2 className={styles.name}>{i18n.get(title)}</h2>
            <p className={styles.text}>{i18n.get(text)}</p>
            <Button size="small" onClick={() => begin(id)}>
              {i18n.get('Build_App_Form_Button')}
            </Button>
          </li>
        ))}
      </ul>
      <h2 className={styles.subtitle}>{i18n.get('Build_Template_Title')}</h2>
      <Templates />
    </section>
  )
}

function Templates() {
  const { data, isFailed, reload } = useReply('templates of apps', publicationApi.getBuildRecommendAppList)
  // Id of the app being copied, or undefined when none is. While it is 7, the button of app 7
  // shows a spinner and the others are disabled, so a second copy cannot be started from this
  // list.
  const [copied, setCopied] = useState<AppCardData['id']>()
  // Also runs before the reply is there. The list is then undefined, and the skeletons stand where
  // the cards will be.
  const apps = normalizeAppList(data?.list.map(({ resource }) => resource))

  // The mark is set before the wait and cleared after it; if it stayed, the buttons of the other
  // apps would remain disabled.
  async function use(app: AppCardData) {
    setCopied(app.id)
    await copyIntoEditor(app, 'creation_popup')
    setCopied(undefined)
  }

  // Comes before the list, because a failure without data would otherwise look like endless
  // loading, with six skeletons.
  if (isFailed) return <FailureLine onRetry={reload} />
  return (
    <ul className={styles.templates} aria-busy={!data}>
      {!data && repeat(6, index => <Skeleton key={index} shape="picture" className={styles.pair} />)}
      {apps.map(app => (
        <li key={app.id} className={styles.template}>
          <SamplePair samples={app.samples} width={CARD_PX} className={styles.pair} />
          <h3 className={styles.label}>
            <bdi>{app.resource.labels?.[0]?.name ?? app.name}</bdi>
          </h3>
          <Button
            type="shadow"
            size="mini"
            loading={copied === app.id}
            disabled={copied !== undefined && copied !== app.id}
            className={styles.use}
            onClick={() => requireLogin('create_click', () => void use(app))}
          >
            {i18n.get('Workflow_Templates_Use')}
          </Button>
        </li>
      ))}
    </ul>
  )
}
