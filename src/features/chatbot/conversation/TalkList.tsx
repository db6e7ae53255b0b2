import {
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import type { Ms } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll, wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { type ChatMessage, isReplyAwaited } from '../model/ChatMessage'
import { loadOlder } from '../store/chatHistory'
import type { Chat } from '../store/useChatStore'
import { Bubble } from './Bubble'
import styles from './TalkList.module.css'

/** Rows that are built at first, and that are added when somebody scrolls up to the oldest of them. */
const FIRST_ROWS = 30
const MORE_ROWS = 40
const LOAD_AT_PX = 600
/** Further from the newest message than this, somebody is reading. */
const AWAY_PX = 70
const WHOLE_PX = 5
const MOVE_MS = 240

const keyOf = ({ firstId, id }: ChatMessage) => firstId ?? id
const isShown = ({ visible, content, state }: ChatMessage) =>
  visible !== false && (content !== '' || state !== 'SUCCESS')

export interface TalkListHandle {
  goToNewest: () => void
}

interface TalkListProps {
  chat: Chat
  /** Messages that came before are there from the start. */
  shownSince: Ms
  /** Nobody has touched the page for a while. */
  isIdle: boolean
  ref?: Ref<TalkListHandle>
}

/** What was said, the newest at the lower end. It stays there until somebody scrolls up. */
export function TalkList({ chat, shownSince, isIdle, ref }: TalkListProps) {
  const { id: chatId, messages, older, chatbot } = chat
  const scrollRef = useRef<HTMLDivElement>(null)
  const listRef = useRef<HTMLDivElement>(null)
  const [rowCount, setRowCount] = useState(FIRST_ROWS)
  const [isAway, setIsAway] = useState(false)
  /** The newest message when somebody began to read further up. */
  const [lastSeen, setLastSeen] = useState('')

  const shown = messages.filter(isShown)
  const rows = shown.slice(0, rowCount).reverse()
  const newest = shown[0]
  const isComplete = rowCount >= shown.length && older?.hasMore === false
  const newCount = isAway ? shown.findIndex(message => keyOf(message) === lastSeen) : 0

  const replies = shown.filter(({ role }) => role === 'model')
  const canGoOn = replies.length > 1 && replies[0].state === 'SUCCESS' && !isReplyAwaited(messages)

  const goToNewest = () => scrollRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
  useImperativeHandle(ref, () => ({ goToNewest }))

  function follow() {
    const scroller = scrollRef.current
    if (!scroller?.clientHeight) return
    // Upwards from the newest end, the position counts below zero.
    const distance = Math.abs(scroller.scrollTop)
    const left = scroller.scrollHeight - scroller.clientHeight - distance
    scroller.toggleAttribute('data-whole', left <= WHOLE_PX)
    const isNowAway = distance >= AWAY_PX
    if (isNowAway !== isAway) {
      setIsAway(isNowAway)
      setLastSeen(newest ? keyOf(newest) : '')
    }
    if (left > LOAD_AT_PX) return
    if (rowCount < shown.length) setRowCount(rowCount + MORE_ROWS)
    else if (older?.hasMore) void loadOlder(chatId)
  }
  const followChange = useEffectEvent(follow)
  useEffect(() => followChange(), [messages, rowCount])

  // Someone who says something wants to see it, wherever they were reading.
  const newestKey = newest && keyOf(newest)
  const isOwn = newest?.role === 'user'
  const comeBack = useEffectEvent(goToNewest)
  useEffect(() => {
    if (isOwn && newestKey) comeBack()
  }, [isOwn, newestKey])
  useEffect(() => {
    if (isIdle) comeBack()
  }, [isIdle])

  useGlide(listRef, newest, !isAway)

  return (
    <div className={styles.frame}>
      <div ref={scrollRef} className={styles.scroller} data-away={isAway || undefined} onScroll={follow}>
        <div ref={listRef} role="log" className={styles.messages}>
          {!isComplete && older && (
            <div className={styles.older}>
              <Spinner size={20} />
            </div>
          )}
          {isComplete && chatbot.introduction && (
            <p dir="auto" className={styles.introduction}>
              {chatbot.introduction}
            </p>
          )}
          {rows.map(message => (
            <Bubble
              key={keyOf(message)}
              message={message}
              shownSince={shownSince}
              canGoOn={canGoOn && message === replies[0]}
            />
          ))}
        </div>
      </div>
      <div role="status" className={styles.news}>
        {newCount > 0 && (
          <button type="button" className={styles.pill} onClick={goToNewest}>
            <SvgIcon icon="base-arrowDonw" size={16} />
            {newCount === 1
              ? i18n.get('Message_NewMessage_Singular')
              : i18n.get('Message_NewMessage_Plural', { number: newCount })}
          </button>
        )}
      </div>
    </div>
  )
}

/** Lets the messages glide up when a new one takes their place, instead of jumping. */
function useGlide(listRef: RefObject<HTMLElement | null>, newest: unknown, isAtNewest: boolean) {
  const height = useRef(0)
  const seen = useRef(newest)
  useLayoutEffect(() => {
    const list = listRef.current
    if (!list) return
    const grown = list.offsetHeight - height.current
    const isNew = seen.current !== newest
    height.current = list.offsetHeight
    seen.current = newest
    if (!isNew || !isAtNewest || grown <= 0 || grown === list.offsetHeight || wantsLessMotion()) return
    list.animate([{ transform: `translateY(${grown}px)` }, { transform: 'none' }], {
      duration: MOVE_MS,
      easing: 'cubic-bezier(0,0,.24,.91)',
    })
  })
}
