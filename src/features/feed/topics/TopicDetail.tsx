/*
 * Shows one topic under its cover, with its posts in two tabs, hot and new. What the opener passed
 * fills the page first, and useTopic's answer takes its place once it comes. Each TopicPostList
 * reports its posts through onLoad; they are kept for the share poster, and their arrival can also
 * set off another try for the topic. Both lists share one scrolling element, so select has to
 * remember and restore each tab's place by hand.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { landingOrigin } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import type { PostView } from '#/domain/posts/model/postResources'
import { createShareActions } from '#/domain/share/createShareActions'
import type { Id, RootPath } from '#/foundation/api/records/common'
import type { Post, Topic } from '#/foundation/api/records/posts'
import { subjectApi } from '#/foundation/api/subjectApi'
import { i18n } from '#/foundation/i18n/i18n'
import { staticUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { openStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { CoverPage } from '#/phone-kit/CoverPage'
import { usePaperScroll } from '#/phone-kit/usePaperScroll'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { TopicSortType } from './createTopicPosts'
import styles from './TopicDetail.module.css'
import { TopicPostList } from './TopicPostList'
import { TopicViewers } from './TopicViewers'

/**
 * With `as const` the keys stay literal, which makes TabKey the union of 'hot' and 'new'. The
 * state below starts on 'hot', so that key has to remain here.
 */
const TABS = [
  { key: 'hot', title: 'TopicDetail_Hot_Tab', sortType: TopicSortType.Hot },
  { key: 'new', title: 'TopicDetail_New_Tab', sortType: TopicSortType.New },
] as const
type TabKey = (typeof TABS)[number]['key']

export interface TopicDetailProps {
  topicId: Id
  /** What the opener knows of the topic stands on the page at once. */
  topicTitle?: string
  topicDescription?: string
  topicCover?: RootPath
  /** Where the visit began, as events name it. */
  track?: string
}

/** One topic: what it is about, and what people have posted in it. */
export function TopicDetail({ topicId, topicTitle, topicDescription, topicCover, track }: TopicDetailProps) {
  const screenWidth = useScreenWidth()
  const { topic, isGone, isFailed, reload } = useTopic(topicId)
  const goBack = usePopupBack(PopupId.TopicDetail, '/tag')
  const scroll = usePaperScroll()
  const { scrollRef, paperRef, isScrolled } = scroll
  const [openTab, setOpenTab] = useState<TabKey>('hot')
  // Tabs that have been opened at least once. A list is mounted on its first visit and afterwards
  // only hidden, so it keeps what it holds; 'new' costs no request until it is selected.
  const [shown, setShown] = useState<readonly TabKey[]>(['hot'])
  // Only ever set to true: once posts have come, a later empty answer doesn't take the failure
  // line away.
  const [hasPosts, setHasPosts] = useState(false)
  // Read only when sharing, so a ref will do: new posts in it needn't draw the page again.
  const posts = useRef<Partial<Record<TabKey, readonly PostView[]>>>({})
  const places = useRef<Partial<Record<TabKey, number>>>({})
  // An empty name from the server also falls back to the opener's, because || is used and not ??.
  const title = topic?.name || topicTitle || ''
  const description = topic?.description || topicDescription || ''
  const cover = topic?.image || topicCover

  useEffect(() => {
    // An opener that names no track leaves the origin to the way the user landed. Another topic or
    // track in the same mounted page counts as a new visit.
    tracker.visit.topic_detail_visit({ origin: track ?? landingOrigin(), topic_id: topicId })
  }, [topicId, track])

  function select(key: TabKey) {
    const { current: scroller } = scrollRef
    const { current: paper } = paperRef
    // Has to come before the switch: openTab still names the tab being left, and the other list's
    // height may change the scroll position.
    if (scroller) places.current[openTab] = scroller.scrollTop
    // The other list has to show before it can be scrolled.
    flushSync(() => {
      setOpenTab(key)
      // The set keeps each tab once: after hot, new and hot again it holds hot and new.
      setShown([...new Set([...shown, key])])
    })
    // While the cover is still in view the position is left alone. Otherwise the paper's top is
    // the least: with the paper at 300, a tab without a place opens at 300, and one left at 900
    // returns to 900.
    if (isScrolled && scroller && paper)
      scroller.scrollTo({ top: Math.max(paper.offsetTop, places.current[key] ?? 0) })
  }

  // Takes title, cover and posts as they stand at the tap, from the open tab only. Before its
  // posts have loaded, the poster gets an empty list.
  const share = useSingle(() =>
    createShareActions().shareTopic({
      shareWay: 'poster',
      shareOrigin: 'topic_detail',
      topicId,
      longId: topicId,
      id: topicId,
      imageSrc: cover && staticUrl(cover),
      name: title,
      desc: description,
      posts: (posts.current[openTab] ?? []).filter(hasPicture),
    }),
  )

  // Must stay below all the hooks, since React needs the same ones in the same order on each
  // render.
  if (isGone) {
    return (
      <main className={styles.gone}>
        <Header onBack={goBack} />
        <ErrorView type={ErrorViewType.TOPIC_EMPTY} imageSize="large" emptyClassName={styles.missing} />
      </main>
    )
  }
  return (
    <CoverPage
      scroll={scroll}
      cover={
        cover && (
          <BaseImage
            src={fittingImageUrl(staticUrl(cover), screenWidth)}
            alt=""
            // The title stands where the sign of a missing picture would be.
            errorComponent={null}
          />
        )
      }
      coverClassName={styles.cover}
      onBack={goBack}
      end={<HeaderButton icon="base-share" aria-label={i18n.get('Business_Share_Action')} onClick={share} />}
      title={<TopicName className={styles.small}>{title}</TopicName>}
      about={
        <div className={styles.about}>
          {title && (
            <h1 className={styles.title}>
              <TopicName>{title}</TopicName>
            </h1>
          )}
          <p dir="auto">{description}</p>
        </div>
      }
      className={styles.paper}
      footer={
        // What didn't load can't be joined yet.
        !isFailed && (
          <footer className={styles.join}>
            <Button
              size="large"
              block
              icon="base-createSame"
              onClick={() => {
                tracker.action.join_topic({ topic_id: topicId })
                // Hands on the title shown here, so TopicApp needn't ask the server for it unless
                // it is empty.
                openStack(PopupId.TopicApp, { topicId, topicTitle: title })
              }}
            >
              {i18n.get('TopicDetail_Joinnow_Button')}
            </Button>
          </footer>
        )
      }
    >
      {/* Without posts, these say it. */}
      {isFailed && hasPosts && <FailureLine onRetry={reload} />}
      <div className={styles.bar}>
        <Tabs
          items={TABS.map(tab => ({ key: tab.key, label: i18n.get(tab.title) }))}
          activeKey={openTab}
          onChange={select}
        />
        {topic && <TopicViewers num={topic.allAppUseTotal} />}
      </div>
      {TABS.map(({ key, title, sortType }) => (
        <div
          key={key}
          role="tabpanel"
          aria-label={i18n.get(title)}
          className={styles.posts}
          hidden={key !== openTab}
        >
          {shown.includes(key) && (
            <TopicPostList
              topicId={topicId}
              sortType={sortType}
              isOpen={key === openTab}
              scrollRef={scrollRef}
              onLoad={items => {
                // Kept by tab, so that sharing finds the posts of the one that is open, even if
                // the other list loads later.
                posts.current[key] = items
                if (items.length > 0) setHasPosts(true)
                // Tried again, the posts have come: so may what they are about.
                if (isFailed && items.length > 0) reload()
              }}
            />
          )}
        </div>
      ))}
    </CoverPage>
  )
}

/**
 * The class settles the size of the sign too: 18 with a class, as in the header, and 20 without
 * one, as in the large title. The bdi keeps a name's writing direction from disturbing the sign
 * beside it.
 */
function TopicName({ className, children }: { className?: string; children: ReactNode }) {
  return (
    <span className={className ?? styles.name}>
      <SvgIcon icon="base-topic-fill2" size={className ? 18 : 20} />
      <bdi>{children}</bdi>
    </span>
  )
}

/** What a poster can show. */
const hasPicture = (post: PostView): post is PostView & Post => post.resources[0]?.resource !== undefined

/** A second tap while the first one is still being answered does nothing. */
function useSingle(act: () => Promise<unknown>): () => void {
  // A ref changes at once, while state would let a second tap through until the next render.
  const isRunning = useRef(false)
  return () => {
    if (isRunning.current) return
    isRunning.current = true
    const end = () => {
      isRunning.current = false
    }
    // Given for both outcomes, so a failed act also frees the button, and its rejection doesn't go
    // unhandled.
    act().then(end, end)
  }
}

/** Only the server's word that there is no such topic counts; a lost request is repeated. */
function useTopic(topicId: Id) {
  const [state, setState] = useState<{ topic?: Topic; isGone?: boolean; isFailed?: boolean }>({})
  // Part of the effect's dependencies: raising it is what repeats the request for the same topic.
  const [attempt, setAttempt] = useState(0)
  // Coming back online repeats only a request that failed; a loaded or missing topic is left as it
  // is.
  useOnline(() => state.isFailed && setAttempt(attempt + 1))

  useEffect(() => {
    let isCurrent = true
    subjectApi.getTopicInfo({ topicId }).then(
      ({ code, data }) => {
        // Code 0 with data gives the topic, and code 0 without data means it is gone. Another code
        // counts as a failure, like a rejected request, and can be tried again. The state is
        // replaced whole, so no old flag outlives a new answer.
        if (isCurrent) setState(code === 0 ? { topic: data ?? undefined, isGone: !data } : { isFailed: true })
      },
      () => isCurrent && setState({ isFailed: true }),
    )
    return () => {
      isCurrent = false
    }
  }, [topicId, attempt])

  // Calls from the same render ask only once: with attempt at 0, two of them both set 1. That
  // matters when both lists report their posts together.
  return { ...state, reload: () => setAttempt(attempt + 1) }
}
