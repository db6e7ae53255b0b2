import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { AdConversions } from '#/analytics/visitor/AdConversions'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { BoardOutline } from './board/BoardOutline'
import type { BoardTab } from './board/boardTabs'
import { Closing } from './Closing'
import { Contact } from './Contact'
import styles from './DeveloperSections.module.css'
import { Guide } from './Guide'
import { Hero } from './Hero'
import { Ideas } from './Ideas'
import { Partners } from './Partners'
import { Pricing } from './pricing/Pricing'
import { Questions } from './Questions'
import { Reasons } from './Reasons'
import { RequestExamples } from './RequestExamples'
import { SamplePictures } from './SamplePictures'
import { Tutorial } from './Tutorial'
import { withAccount } from './withAccount'

const Board = createLazyComponent(
  async () => ({ default: (await import('./board/Board')).Board }),
  undefined,
  <BoardOutline />,
)

interface DeveloperSectionsProps {
  /** "api_price" leads to the prices. */
  target?: string
  /** What stands below every page of the layout. */
  foot?: ReactNode
}

/**
 * What the API is, what it costs and how one starts; for developers with an account also what is theirs. The page around
 * it scrolls, and may name itself the container "developers": where that is wide, things stand beside each other.
 */
export function DeveloperSections({ target, foot }: DeveloperSectionsProps) {
  const isLogin = useIsLogin()
  const topRef = useRef<HTMLDivElement>(null)
  const pricingRef = useRef<HTMLElement>(null)
  const [tab, setTab] = useState<BoardTab>('overview')

  function showPrices() {
    pricingRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'start' })
  }

  const start = () => withAccount(showPrices)
  const openKeys = () =>
    withAccount(() => {
      setTab('keys')
      topRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'start' })
    })

  const arrive = useEffectEvent(() => {
    AdConversions.visitTrack()
    if (target === 'api_price') start()
  })
  useEffect(() => arrive(), [])

  return (
    <div ref={topRef} className={styles.sections}>
      {isLogin && <Board tab={tab} onTab={setTab} onPrices={showPrices} />}
      <Hero isLogin={isLogin} onKeys={openKeys} onStart={start} />
      {!isLogin && <Guide onStart={start} />}
      <Pricing ref={pricingRef} />
      <Reasons isLogin={isLogin} onKeys={openKeys} />
      <SamplePictures />
      <Tutorial />
      <RequestExamples />
      <Ideas />
      <Questions />
      <Partners />
      <Contact />
      <Closing onStart={start} foot={foot} />
    </div>
  )
}
