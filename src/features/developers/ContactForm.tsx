/*
 * Collects a developer's contact request, checks the required fields and sends it to the developer
 * API. The texts live in one `values` object that `field` ties to the inputs, while the API type
 * has a state of its own; `submit` joins them into the request. `send` turns each outcome into a
 * toast and a boolean, by which the form decides whether to empty itself.
 */
import { type ReactNode, type SubmitEvent, useState } from 'react'
import { type ContactRequest, developerApi } from '#/foundation/api/developerApi'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { TextInput } from '#/ui-kit/controls/TextInput'
import styles from './ContactForm.module.css'

/**
 * The first text is what the request carries, the same in each language; the second is the key of
 * the label shown. The first row is the preselected type.
 */
const API_TYPES: [value: string, title: TextKey][] = [
  ['Text to image', 'Commercial_PlanB_Contact_TexttoImage_Description'],
  ['Image to image', 'Commercial_PlanB_Contact_ImagetoImage_Description'],
  ['Text to video', 'Commercial_PlanB_Contact_TexttoVideo_Description'],
  ['Image to video', 'Commercial_PlanB_Contact_ImagetoVideo_Description'],
  ['Image to Gif', 'Commercial_PlanB_Contact_ImagetoGif_Description'],
]

type Values = Omit<ContactRequest, 'apiType'>
const EMPTY: Values = { name: '', email: '', apiCallsPerMonth: '', feedback: '' }

/**
 * The order matters: the first missing entry is the one that gets the warning and the focus, so it
 * follows the order of the form.
 */
const REQUIRED: [keyof Values, TextKey][] = [
  ['name', 'Commercial_PlanB_Contact_Name_Description'],
  ['email', 'Commercial_PlanB_Contact_Email_Description'],
  ['apiCallsPerMonth', 'Commercial_PlanB_Contact_API_Num_Description'],
]

/**
 * Does not pass a failed request on as an exception, so the caller can clear its busy state
 * without a `finally`. A reply with a code other than 0 is shown as an error but not logged; a
 * thrown error is both.
 */
async function send(request: ContactRequest): Promise<boolean> {
  try {
    const reply = await developerApi.contact(request)
    if (reply.code === 0) Toast.success(i18n.get('UserSettingModal_Success_Toast'))
    else Toast.error(errorText(reply))
    return reply.code === 0
  } catch (error) {
    logger.error(LogCategory.API, 'A message of a developer was not sent', error)
    Toast.error(errorText(error))
    return false
  }
}

/** A developer writes to us. What was refused stays in the fields. */
export function ContactForm() {
  const [values, setValues] = useState(EMPTY)
  const [apiType, setApiType] = useState(API_TYPES[0][0])
  const [isBusy, setIsBusy] = useState(false)

  // The name ties three things together: the key in `values`, the input's name and the selector by
  // which `submit` finds the input.
  const field = (name: keyof Values) => ({
    name,
    value: values[name],
    onChange: ({ target }: { target: { value: string } }) => setValues({ ...values, [name]: target.value }),
  })

  async function submit(event: SubmitEvent) {
    event.preventDefault()
    // Blanks alone count as missing, while '0' calls per month passes, being a text that is not
    // empty. Trimming serves this test only; the values are sent as typed.
    const missing = REQUIRED.find(([name]) => !values[name].trim())
    if (missing) {
      Toast.warning(i18n.get(missing[1]))
      // Has to run before the first `await`, while the event still knows its form.
      event.currentTarget.querySelector<HTMLInputElement>(`[name=${missing[0]}]`)?.focus()
      return
    }
    setIsBusy(true)
    const isSent = await send({ ...values, apiType })
    setIsBusy(false)
    // Just the texts are emptied; the chosen API type stays for a next message.
    if (isSent) setValues(EMPTY)
  }

  return (
    <form className={styles.form} noValidate onSubmit={submit}>
      <Field title="Commercial_PlanB_Contact_Name_Description" isRequired>
        <TextInput {...field('name')} autoComplete="name" />
      </Field>
      <Field title="Commercial_PlanB_Contact_Email_Description" isRequired>
        <TextInput {...field('email')} type="email" autoComplete="email" />
      </Field>
      <Select
        label={i18n.get('Commercial_PlanB_Contact_APIType_Description')}
        options={API_TYPES.map(([key, title]) => ({ key, label: i18n.get(title) }))}
        value={apiType}
        onChange={setApiType}
      />
      <Field title="Commercial_PlanB_Contact_API_Num_Description" isRequired>
        <TextInput {...field('apiCallsPerMonth')} type="number" inputMode="numeric" min={0} />
      </Field>
      <Field title="Commercial_PlanB_Contact_Message_Description">
        <TextArea {...field('feedback')} rows={4} />
      </Field>
      <Button submits size="large" block loading={isBusy}>
        {i18n.get('Commercial_PlanB_Contact_Send_Message_Button')}
      </Button>
    </form>
  )
}

interface FieldProps {
  title: TextKey
  isRequired?: boolean
  children: ReactNode
}

/**
 * The label wraps its input, so a click on the title focuses the field without an id. The star is
 * only a sign; what is enforced stands in `REQUIRED`.
 */
function Field({ title, isRequired, children }: FieldProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the field is its child.
    <label className={styles.field}>
      <span className={styles.title}>
        {i18n.get(title)}
        {isRequired && ' *'}
      </span>
      {children}
    </label>
  )
}
