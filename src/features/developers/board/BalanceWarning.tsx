/*
 * Edits one balance warning setting: the saved values are copied into form state, checked, sent to
 * the server, and on success reported to the opener. The form state is filled once, when the sheet
 * mounts, so a setting prop that changes later doesn't overwrite what somebody is typing. The
 * region decides whether a phone field is offered beside the email and which texts are shown.
 * submit runs the steps in order and relies on save to turn a failure into a toast and a plain
 * false.
 */
import { useState } from 'react'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { useUserStore } from '#/account/useUserStore'
import { developerApi } from '#/foundation/api/developerApi'
import type { BalanceWarningSetting } from '#/foundation/api/records/developers'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Switch } from '#/ui-kit/controls/Switch'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import styles from './BalanceWarning.module.css'

/**
 * Offered in the field when the setting holds no positive threshold.
 */
const DEFAULT_THRESHOLD = 100

export interface BalanceWarningProps {
  setting: BalanceWarningSetting
  onSaved: () => void
}

const close = () => void popStack(PopupId.BalanceWarningPopup)

/**
 * Doesn't reject when the request fails: a reply with a code other than 0 and a thrown error both
 * end in a toast and false. That lets submit clear its busy state without a try block of its own.
 */
async function save(setting: BalanceWarningSetting): Promise<boolean> {
  try {
    const reply = await developerApi.saveBalanceWarning(setting)
    if (reply.code !== 0) Toast.error(errorText(reply))
    return reply.code === 0
  } catch (error) {
    logger.error(LogCategory.API, 'A credit alert could not be saved', error)
    Toast.error(errorText(error))
    return false
  }
}

/** When and where to warn somebody whose credits run low. Phones are written to in China only. */
export function BalanceWarning({ setting, onSaved }: BalanceWarningProps) {
  const isInChina = useRegionStore(state => state.isInChina)
  // Zero, empty or unreadable thresholds all count as nothing saved yet, since NaN > 0 is false as
  // well. The fields below then start from defaults instead of the setting.
  const isKnown = Number(setting.threshold) > 0
  const ownPhone = useUserStore(state => state.userState.phone ?? '')
  // A first setting starts switched on even if open is false. With a known threshold, the saved
  // choice is kept.
  const [isOn, setIsOn] = useState(setting.open || !isKnown)
  const [threshold, setThreshold] = useState(String(isKnown ? setting.threshold : DEFAULT_THRESHOLD))
  const [email, setEmail] = useState(isKnown ? setting.email : '')
  const [phone, setPhone] = useState(isKnown ? setting.phone : ownPhone)
  const [isBusy, setIsBusy] = useState(false)
  // One address is enough. Outside China a phone number doesn't count, because its field isn't on
  // show there.
  const isReachable = email.trim() !== '' || (isInChina && phone.trim() !== '')

  async function submit() {
    // The min of the input doesn't stop somebody from typing less, so it is checked here: "0.5"
    // and "-3" get the toast, "1" passes.
    if (Number(threshold) < 1) {
      Toast.warning(i18n.get('Commercial_PlanB_Balance_Warning_Toast_Threshold'))
      return
    }
    setIsBusy(true)
    // A location that was saved before wins over the present region. Only an empty or zero one is
    // replaced, by 1 in China and by 2 elsewhere.
    const location = setting.location || (isInChina ? 1 : 2)
    const isSaved = await save({ email: email.trim(), phone, threshold, location, open: isOn })
    setIsBusy(false)
    // After a failure the sheet stays open with all that was typed, so that it can be sent again.
    if (!isSaved) return
    onSaved()
    close()
    Toast.success(i18n.get('Commercial_PlanB_Balance_Warning_Save_Settings_Success'))
  }

  const emailField = (
    <TextInput
      type="email"
      autoComplete="email"
      value={email}
      placeholder={i18n.get(
        isInChina
          ? 'Commercial_PlanB_Balance_Warning_Email_Address'
          : 'Commercial_PlanB_Balance_Warning_Email_Address_Overseas',
      )}
      aria-label={i18n.get('Commercial_PlanB_Balance_Warning_Email_Address')}
      onChange={({ target }) => setEmail(target.value)}
    />
  )

  return (
    <section className={styles.sheet}>
      <SheetHeader
        title={i18n.get('Commercial_PlanB_Balance_Warning_Setting')}
        about={i18n.get('Commercial_PlanB_Balance_Warning_Setting_Title')}
        onClose={close}
      />
      <div className={styles.fields}>
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the switch is its child. */}
        <label className={styles.switch}>
          {i18n.get('Commercial_PlanB_Balance_Warning_Switch')}
          <Switch checked={isOn} onChange={setIsOn} />
        </label>
        {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is its child. */}
        <label className={styles.field}>
          <span>{i18n.get('Commercial_PlanB_Balance_Warning_Threshold')}</span>
          <TextInput
            type="number"
            inputMode="numeric"
            min={1}
            value={threshold}
            onChange={({ target }) => setThreshold(target.value)}
          />
        </label>
        <div className={styles.field}>
          <span>
            {i18n.get(
              isInChina
                ? 'Commercial_PlanB_Balance_Warning_Notification_Method'
                : 'Commercial_PlanB_Balance_Warning_Email_Address',
            )}
          </span>
          {emailField}
          {isInChina && (
            <>
              <p className={styles.or}>{i18n.get('Commercial_PlanB_Balance_Warning_Notification_Or')}</p>
              <TextInput
                type="tel"
                autoComplete="tel"
                value={phone}
                placeholder={i18n.get('Commercial_PlanB_Balance_Warning_Phone_Number')}
                aria-label={i18n.get('Commercial_PlanB_Balance_Warning_Phone_Number')}
                onChange={({ target }) => setPhone(target.value)}
              />
            </>
          )}
        </div>
      </div>
      <Button
        size="large"
        block
        disabled={!isReachable || threshold === ''}
        loading={isBusy}
        onClick={submit}
      >
        {i18n.get('Commercial_PlanB_Balance_Warning_Save_Settings')}
      </Button>
    </section>
  )
}
