/*
 * Offers help on the price of messages, behind a button in the header, and announces the end of
 * the free ones for a few seconds. The numbers come from the quota in the chat store, while the
 * announcement is set off by an event that useLimitNews listens for. Both show only while the used
 * count equals the limit, and opening the help puts the announcement away.
 */
import { useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Popover } from '#/ui-kit/controls/Popover'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useChatStore } from '../store/useChatStore'
import styles from './QuotaHelp.module.css'

const NEWS_MS = 4000

/** Says what messages cost once today's free ones are used up. Before that there is nothing to say. */
export function QuotaHelp() {
  const { freeLimit, freeUsed, creditCost } = useChatStore(state => state.quota)
  const [isOpen, setIsOpen] = useState(false)
  // Must run before the return below. Hooks need the same order in every render, and the event has
  // to be heard while the component still shows nothing.
  const [isNews, hideNews] = useLimitNews()
  if (freeUsed !== freeLimit) return null

  // Called for opening and closing alike, so both are tracked as clicks.
  function toggle(isNowOpen: boolean) {
    tracker.action.chatbot_tips_click({})
    setIsOpen(isNowOpen)
    if (isNowOpen) hideNews()
  }

  const title = i18n.get('Chatbot_Credit_Used_Title')
  return (
    <>
      <Popover
        trigger="click"
        position="br"
        aria-label={title}
        popupVisible={isOpen}
        onVisibleChange={toggle}
        popup={() => (
          <div className={styles.card}>
            <p className={styles.title}>{title}</p>
            <Price text="Chatbot_Credit_Used_Desc" cost={creditCost} />
            <div className={styles.numbers}>
              <p>
                <bdi>
                  {freeUsed} / {freeLimit}
                </bdi>
                {i18n.get('Chatbot_Credit_Used_Free')}
              </p>
              <p>
                <bdi>−{creditCost}</bdi>
                {i18n.get('Chatbot_Credit_Used_Pay')}
              </p>
            </div>
          </div>
        )}
      >
        <HeaderButton icon="base-help" aria-label={title} />
      </Popover>
      {isNews && (
        <div role="status" className={classNames(styles.card, styles.news)}>
          <p className={styles.title}>{i18n.get('Chatbot_Credit_FreeTips_Title')}</p>
          <Price text="Chatbot_Credit_FreeTips_Desc" cost={creditCost} />
        </div>
      )}
    </>
  )
}

function Price({ text, cost }: { text: TextKey; cost: number }) {
  return (
    <p className={styles.price}>
      {i18n.get(text)} <SvgIcon icon="base-coin" size={16} /> {cost}
    </p>
  )
}

/** True for a moment after the last free message of the day. */
function useLimitNews(): [boolean, () => void] {
  const [isNews, setIsNews] = useState(false)
  // The listener and its timer live as long as the component. A repeated event starts the time
  // anew: with events at 0 and 3000, the news goes at 7000 and not at 4000.
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const stop = contentEvents.on('chatbotFreeLimitReached', () => {
      clearTimeout(timer)
      setIsNews(true)
      timer = setTimeout(() => setIsNews(false), NEWS_MS)
    })
    // Without clearing the timer, it would still fire after the component has gone.
    return () => {
      clearTimeout(timer)
      stop()
    }
  }, [])
  return [isNews, () => setIsNews(false)]
}
