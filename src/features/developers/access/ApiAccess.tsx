/*
 * Shows an app's id, the reader's API keys and a script that combines the two with the app's
 * inputs. The stored param and form go through buildExampleParams, and writeExample puts the
 * result into the script. The script is written twice on each render path that needs it: with the
 * masked key for the screen, and with the real key when it is copied. A reader without keys gets
 * CreateButton in place of KeyField, and creating a key loads the list again.
 */
import { useState } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { useIsLogin, useUserStore } from '#/account/useUserStore'
import { hasNodeParam } from '#/domain/apps/model/appKind'
import { readObject } from '#/domain/apps/model/storedParam'
import { developerApi } from '#/foundation/api/developerApi'
import type { ApiResponse } from '#/foundation/api/records/common'
import type { ApiKeyRecord } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { DateTime } from '#/foundation/util/DateTime'
import { popStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { AboutKeys } from '../AboutKeys'
import { apiSite } from '../apiSite'
import { Code } from '../Code'
import { createKey } from '../createKey'
import styles from './ApiAccess.module.css'
import { buildExampleParams, writeExample } from './requestExample'

const SHOWN = 6
/**
 * Has a fixed length, so that a hidden key doesn't give away how long it is: six characters and 26
 * stars make 32 for a key of 40 characters as well as for one of 50.
 */
const MASK = '*'.repeat(26)

const close = () => void popStack(PopupId.ApiAccess)

/** A guest has none. */
const NO_KEYS: ApiResponse<ApiKeyRecord[]> = { code: 0, msg: '', msg_cn: '', key: null, data: [] }

/** How a program runs one app: a script with the app's own inputs and the reader's key, ready to be copied. */
export function ApiAccess({ appId, param, form, apiCost = 1 }: ScreenParams[PopupId.ApiAccess]) {
  const userId = useUserStore(state => state.userState.userId)
  // For a guest no request is sent. The empty list leads to CreateButton, whose click then opens
  // the login.
  const keys = useReply('API keys', async () => (userId ? developerApi.getKeys() : NO_KEYS), userId)
  const [chosen, setChosen] = useState('')
  const [isShown, setIsShown] = useState(false)
  const [site] = useState(() => apiSite())
  // Worked out on each render instead of stored, so the first key is selected as soon as the reply
  // is there, until the reader picks another. Without keys it is an empty string.
  const apiKey = chosen || (keys.data?.[0]?.apiKey ?? '')
  // An empty key stays empty; otherwise the script would show stars for a key that doesn't exist.
  const show = (key: string) => (isShown || !key ? key : key.slice(0, SHOWN) + MASK)

  const params = buildExampleParams(param, form)
  // Takes the key as an argument because its two callers differ: the copy button passes the real
  // key even while it is hidden, so the copied script can run, and the display passes what show
  // returns.
  const example = (key: string) => writeExample({ site, appId, apiKey: key, params })
  // An unreadable param counts as an empty object here. The result only decides whether AboutKeys
  // gets the sentence with the cost.
  const isWorkflow = hasNodeParam(readObject(param) ?? {})

  // An empty list and a missing one mean different things below: empty offers to create a key,
  // missing shows the skeleton or the failure. The marked words contain the key as show returns
  // it, since that is what stands in the displayed script.
  return (
    <section className={styles.card}>
      <SheetHeader title={i18n.get('API_Access_Label')} onClose={close} />
      <AboutKeys>
        {isWorkflow && i18n.get('API_SeeMore_Text2_NodeOnly', { x: formatNumber(apiCost) })}
      </AboutKeys>
      <div className={styles.values}>
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is its child. */}
        <label className={styles.value}>
          <span>{i18n.get('API_AppID_Label')}</span>
          <TextInput value={appId} readOnly size="small" dir="ltr" />
        </label>
        <div className={styles.value}>
          <span>{i18n.get('API_YourAPIKeys_Title')}</span>
          {keys.isFailed && <FailureLine onRetry={keys.reload} />}
          {!keys.isFailed && !keys.data && <Skeleton shape="picture" height={40} />}
          {keys.data?.length === 0 && <CreateButton onCreated={keys.reload} />}
          {keys.data && keys.data.length > 0 && (
            <div className={styles.key}>
              <KeyField keys={keys.data} value={apiKey} onChange={setChosen} show={show} />
              <SquareIconButton
                icon={isShown ? 'base-eye' : 'base-eyeClosed'}
                size={40}
                aria-label={i18n.get('API_ShowKey_Action')}
                aria-pressed={isShown}
                onClick={() => setIsShown(!isShown)}
              />
            </div>
          )}
        </div>
      </div>
      <div className={styles.line}>
        <h3>{i18n.get('API_RequestExample_Label')}</h3>
        <Button
          type="secondary"
          size="small"
          icon="base-copy"
          onClick={() => void copyTextFunc(example(apiKey), i18n.get('CreditsInvite_Copied_Validation'))}
        >
          {i18n.get('Common_Copy_Action')}
        </Button>
      </div>
      <Code
        text={example(show(apiKey))}
        marked={[appId, show(apiKey)].filter(Boolean)}
        className={styles.code}
      />
    </section>
  )
}

interface KeyFieldProps {
  keys: ApiKeyRecord[]
  /**
   * The whole key, also while it is hidden; show is applied only where it is displayed.
   */
  value: string
  onChange: (apiKey: string) => void
  show: (apiKey: string) => string
}

/**
 * Expects at least one key, which the caller checks. A single key leaves nothing to choose, so it
 * gets a read-only field instead of a Select.
 */
function KeyField({ keys, value, onChange, show }: KeyFieldProps) {
  const name = i18n.get('API_YourAPIKeys_Title')
  if (keys.length === 1) {
    return (
      <TextInput
        value={show(value)}
        readOnly
        size="small"
        dir="ltr"
        aria-label={name}
        inputClassName={styles.letters}
      />
    )
  }
  // Each option is identified by its real key and only labelled with the masked one, so choosing
  // works while the keys are hidden.
  return (
    <Select
      aria-label={name}
      options={keys.map(({ apiKey, createDate }) => ({
        key: apiKey,
        label: show(apiKey),
        // Hidden, they all look alike.
        content: (
          <span className={styles.option}>
            <code dir="ltr">{show(apiKey)}</code>
            <small>
              {i18n.get('API_CreationTime_Label')}{' '}
              <bdi>{DateTime.from(createDate).format('YYYY-MM-DD HH:mm')}</bdi>
            </small>
          </span>
        ),
      }))}
      value={value}
      onChange={onChange}
      className={styles.keys}
    />
  )
}

function CreateButton({ onCreated }: { onCreated: () => void }) {
  const isLogin = useIsLogin()
  const [isBusy, setIsBusy] = useState(false)

  async function create() {
    setIsBusy(true)
    // The list must be asked for after this has finished, or it could arrive without the new key.
    // The result isn't used, because the reloaded list brings the key.
    await createKey()
    onCreated()
  }

  return (
    <Button
      type="secondary"
      icon="base-plus"
      block
      loading={isBusy}
      className={TrackClickClass.LOGIN_API}
      onClick={isLogin ? create : () => openLoginWithReason('api_page')}
    >
      {i18n.get('Business_Create_Action')}
    </Button>
  )
}
