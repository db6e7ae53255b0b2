/*
 * Shows the messages of a chat in a scroller that counts from its newest end, and draws only the
 * cells that useTalkWindow picks. Scrolling, a change of size, new messages and newly drawn cells
 * all lead to follow, which works out whether the reader is away from the newest message and
 * whether older ones must be loaded. That one flag steers the window, the count of new messages,
 * the live announcements and the glide. The list returns to the newest message when the user
 * speaks, when they fall idle, or when the parent asks through the handle.
 */
import {
  type ReactNode,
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
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { useUserActive } from '#/ui-kit/hooks/useUserActive'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ColumnLayout } from '#/ui-kit/lists/ColumnLayout'
import { useItemHeight } from '#/ui-kit/lists/useColumnLayout'
import { type ChatMessage, isReplyAwaited } from '../model/ChatMessage'
import { loadOlder, resumeHistory } from '../store/chatHistory'
import type { Chat } from '../store/useChatStore'
import { Bubble, type Portraits } from './Bubble'
import styles from './TalkList.module.css'
import { type TalkRow, useTalkWindow } from './useTalkWindow'

const LOAD_AT_PX = 1500
/** Further from the newest message than this, somebody is reading. */
const AWAY_PX = 70
/** Who has stopped reading finds the newest message when they look again. */
const IDLE_MS = 10_000
const WHOLE_PX = 5
const MOVE_MS = 240
const MAX_GLIDE_PX = 400

/**
 * Prefers firstId, so a message that has one keeps its key even if its id changes.
 */
const keyOf = ({ firstId, id }: ChatMessage) => firstId ?? id
/**
 * An empty message is shown only while its state is not SUCCESS, since its bubble then has a
 * waiting sign or a retry to show.
 */
const isShown = ({ visible, content, state }: ChatMessage) =>
  visible !== false && (content !== '' || state !== 'SUCCESS')

export interface TalkListHandle {
  goToNewest: () => void
}

interface TalkListProps {
  chat: Chat
  /** Of the character. */
  name: string
  /** Messages that came before are there from the start. */
  shownSince: Ms
  portraits?: Portraits
  /** Stands above the first words, in place of who the character is. */
  head?: ReactNode
  /** Who reads further up is left alone, however long it takes. */
  isPatient?: boolean
  ref?: Ref<TalkListHandle>
}

/** What was said, the newest at the lower end. It stays there until somebody scrolls up. */
export function TalkList(props: TalkListProps) {
  const { chat, name, shownSince, portraits, head, isPatient = false, ref } = props
  const { id: chatId, messages, older, chatbot, isInterrupted } = chat
  const scrollRef = useRef<HTMLDivElement>(null)
  const listRef = useRef<HTMLDivElement>(null)
  const isActive = useUserActive(IDLE_MS, { scrollRef })
  const [isAway, setIsAway] = useState(false)
  /** The newest message when somebody began to read further up. */
  const [lastSeen, setLastSeen] = useState('')

  const shown = messages.filter(isShown)
  // Messages run from newest to oldest, so index 0 is the latest.
  const newest = shown[0]
  const isComplete = older?.hasMore === false
  // The place of the last seen message equals the number of newer ones: found at index 2, two have
  // come since. If it is not found the result is -1, and no pill appears.
  const newCount = isAway ? shown.findIndex(message => keyOf(message) === lastSeen) : 0

  const replies = shown.filter(({ role }) => role === 'model')
  // Going on is offered only with at least two replies from the character, the latest of them a
  // success, and no reply awaited.
  const canGoOn = replies.length > 1 && replies[0].state === 'SUCCESS' && !isReplyAwaited(messages)

  const { layout, drawn, goToNewest } = useTalkWindow(shown, scrollRef, isAway)
  useImperativeHandle(ref, () => ({ goToNewest }))

  // Measures the scroller afresh on each call and sets state only when the reader crosses the
  // limit.
  function follow() {
    const scroller = scrollRef.current
    // A scroller without height, as when it is not displayed, would give distances that mean
    // nothing.
    if (!scroller?.clientHeight) return
    // Upwards from the newest end, the position counts below zero.
    const distance = Math.abs(scroller.scrollTop)
    // What remains above the view. With a content of 3000, a view of 600 and a position of -1000,
    // 1400 are left, which is under 1500 and loads older messages.
    const left = scroller.scrollHeight - scroller.clientHeight - distance
    // Written straight to the element, so scrolling causes no render for it.
    scroller.toggleAttribute('data-whole', left <= WHOLE_PX)
    const isNowAway = distance >= AWAY_PX
    // Only the crossing stores the newest key. Storing it on every scroll would set the count of
    // new messages back to zero.
    if (isNowAway !== isAway) {
      setIsAway(isNowAway)
      setLastSeen(newest ? keyOf(newest) : '')
    }
    if (left < LOAD_AT_PX && older?.hasMore && !isInterrupted) void loadOlder(chatId)
  }
  // An effect event sees the latest props and state, so the size observer below can be set up once
  // and still not work with old values.
  const followChange = useEffectEvent(follow)
  useEffect(() => followChange(), [messages, drawn])
  // The keyboard and the field take room from it.
  useEffect(() => (scrollRef.current ? observeSize(scrollRef.current, () => followChange()) : undefined), [])

  // Someone who says something wants to see it, wherever they were reading.
  const newestKey = newest && keyOf(newest)
  const isOwn = newest?.role === 'user'
  const comeBack = useEffectEvent(goToNewest)
  // The key is watched as well as the role, so a second message of the user's in a row also brings
  // the list back.
  useEffect(() => {
    if (isOwn && newestKey) comeBack()
  }, [isOwn, newestKey])
  useEffect(() => {
    if (!isActive && !isPatient) comeBack()
  }, [isActive, isPatient])

  // Told not to glide while the reader is away, so that what they read is not set in motion.
  useGlide(listRef, newest, !isAway)

  // The cells start at the newest message, but the page puts the oldest on top, so they are turned
  // round. The spacers swap too: heightBelow stands above the rows, and the first cell's top
  // stands beneath them. Together they hold the room of the messages not drawn.
  return (
    <div className={styles.frame}>
      <div ref={scrollRef} className={styles.scroller} data-away={isAway || undefined} onScroll={follow}>
        <div ref={listRef} role="log" aria-live={isAway ? 'off' : undefined} className={styles.messages}>
          {!isComplete &&
            (isInterrupted ? (
              <FailureLine className={styles.failure} onRetry={() => void resumeHistory(chatId)} />
            ) : (
              <div className={styles.older}>
                <Spinner size={20} />
              </div>
            ))}
          {isComplete &&
            (head ??
              (chatbot.introduction && (
                <p dir="auto" className={styles.introduction}>
                  {chatbot.introduction}
                </p>
              )))}
          <div style={{ height: drawn.heightBelow }} />
          {drawn.cells.toReversed().map(({ key, item }) => (
            <Row key={key} layout={layout} item={item}>
              <Bubble
                message={item.message}
                shownSince={shownSince}
                speaker={name}
                portraits={portraits}
                canGoOn={canGoOn && item.message === replies[0]}
              />
            </Row>
          ))}
          <div style={{ height: drawn.cells[0]?.top ?? 0 }} />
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

interface RowProps {
  layout: ColumnLayout<TalkRow>
  item: TalkRow
  children: ReactNode
}

/**
 * Hands its element to the layout, which can then work with the height of the row.
 */
function Row({ layout, item, children }: RowProps) {
  const ref = useRef<HTMLDivElement>(null)
  useItemHeight(layout, item, ref)
  return (
    <div ref={ref} className={styles.row}>
      {children}
    </div>
  )
}

/** Lets the messages glide up when a new one takes its place below them, instead of jumping. */
function useGlide(listRef: RefObject<HTMLElement | null>, newest: unknown, isAtNewest: boolean) {
  const height = useRef(0)
  const seen = useRef(newest)
  // Has no dependency list, so it compares heights after every render, before the browser paints.
  // Otherwise the jump would be seen before the glide.
  useLayoutEffect(() => {
    const list = listRef.current
    if (!list) return
    const grown = list.offsetHeight - height.current
    if (grown === 0) return
    const isFirst = height.current === 0
    const isNew = seen.current !== newest
    // Noted before the checks below, so that growth without a glide, such as older messages
    // loading, is not added to the next difference.
    height.current = list.offsetHeight
    seen.current = newest
    // A first measurement, a shrinking list or growth above 400 takes its new place at once.
    if (!isNew || isFirst || !isAtNewest || grown < 0 || grown > MAX_GLIDE_PX || wantsLessMotion()) return
    // A list grown from 800 to 860 starts 60 pixels lower, where the old messages just stood, and
    // moves up to its real place.
    list.animate([{ transform: `translateY(${grown}px)` }, { transform: 'none' }], {
      duration: MOVE_MS,
      easing: 'cubic-bezier(0,0,.24,.91)',
    })
  })
}
