/*
 * Lists screens by name and opens the chosen one with parameters from three sources: the paywall
 * reason and location, an example found for that screen, and JSON typed by hand, which wins over
 * the rest. The typed JSON is checked before any example is looked for. An error on the way to the
 * screen ends in a log entry and a toast.
 */
import { useState } from 'react'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { parseJson } from '#/foundation/util/parseJson'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { findExample } from './findExample'
import { say } from './say'
import styles from './TestTool.module.css'

/**
 * A numeric enum also maps its values back to names, so `Object.values` gives both; the filter
 * keeps the ids.
 */
const SCREENS = Object.values(PopupId).filter(id => typeof id === 'number')

/** They ask where they were opened, and why. */
const PAYWALLS = [
  PopupId.SubscriptionHalfScreenPopupSVIP,
  PopupId.RenewSubscribePopup,
  PopupId.SubscribeSuccessPopup,
  PopupId.AppPurchasePageSVIP,
  PopupId.FullScreenSubscription,
  PopupId.OldUserPayGuide,
]
const LOCATIONS = Object.entries(PaymentLocation).map(([name, key]) => ({ key, label: `${name} (${key})` }))
const REASONS = Object.entries(PaywallReason).map(([name, key]) => ({ key, label: `${name} (${key})` }))

/** An object's text; nothing for a text that is something else. */
function readParams(json: string): object | undefined {
  // Blank text means no parameters, so it passes as an empty object and not as bad JSON.
  if (!json.trim()) return {}
  const params = parseJson<unknown>(json)
  // `typeof` calls arrays and null objects as well, so both are ruled out by hand: `[1]` and
  // `null` give undefined, while `{"a":1}` comes through.
  return params && typeof params === 'object' && !Array.isArray(params) ? params : undefined
}

/** Opens any screen of this layout, with parameters of its kind. */
export function ScreenPanel() {
  const [search, setSearch] = useState('')
  // A new search does not reset this, so a screen that is filtered out of the list can still be
  // opened.
  const [chosen, setChosen] = useState<PopupId>()
  const [infoType, setInfoType] = useState<PaymentLocation>(PaymentLocation.generate)
  const [type, setType] = useState<PaywallReason>(PaywallReason.TaskPending)
  const [json, setJson] = useState('')
  const isPaywall = chosen !== undefined && PAYWALLS.includes(chosen)
  // Case and outer spaces do not count: " faq " finds FAQPopup.
  const found = SCREENS.filter(id => PopupId[id].toLowerCase().includes(search.trim().toLowerCase()))

  async function open() {
    if (chosen === undefined) return Toast.error(say('chooseFirst'))
    const own = readParams(json)
    if (!own) return Toast.error(say('badJson'))
    // findExample throws a readable message when something is lacking, such as a finished picture,
    // and the toast in the catch block shows it.
    try {
      // The reason and the location go to all screens under `type` and `infoType`; a paywall gets
      // the location as `location` too. Spreading `false` adds nothing.
      const asked = { type, infoType, ...(isPaywall && { location: infoType }) }
      // On a paywall the tester's choice is spread last, because an example may bring a `type` and
      // `infoType` of its own.
      const example = isPaywall ? { ...(await findExample(chosen)), ...asked } : await findExample(chosen)
      // Later spreads win. PublishPrivacy's example has the type 'image', which replaces the
      // paywall reason; typing `{"type":"video"}` replaces that in turn. The cast only satisfies
      // the type checker, and the id passed is the chosen one.
      openStack(chosen as PopupId.FullScreenLoading, { ...asked, ...example, ...own })
      Toast.success(say('opened') + PopupId[chosen])
    } catch (error) {
      logger.error(LogCategory.GLOBAL, `The tester could not open ${PopupId[chosen]}`, error)
      Toast.error(`${say('openFailed')}. ${error instanceof Error ? error.message : ''}`)
    }
  }

  return (
    <section className={styles.panel}>
      <TextInput
        type="search"
        value={search}
        aria-label={say('findScreen')}
        placeholder={say('findScreen')}
        onChange={event => setSearch(event.target.value)}
      />
      <div className={styles.choices}>
        {found.map(id => (
          <button
            key={id}
            type="button"
            className={styles.choice}
            aria-pressed={id === chosen}
            onClick={() => setChosen(id)}
          >
            {PopupId[id]}
            <span className={styles.hint}>{isScreenBuilt(id) ? id : say('notBuilt')}</span>
          </button>
        ))}
      </div>
      {isPaywall && (
        <>
          <Select label={say('location')} options={LOCATIONS} value={infoType} onChange={setInfoType} />
          <Select label={say('reason')} options={REASONS} value={type} onChange={setType} />
        </>
      )}
      <TextArea
        value={json}
        rows={3}
        aria-label={say('params')}
        placeholder={`${say('params')}\n${say('paramsExample')}`}
        onChange={event => setJson(event.target.value)}
      />
      <Button size="large" block disabled={chosen === undefined} onClick={() => void open()}>
        {say('openScreen')}
      </Button>
    </section>
  )
}
