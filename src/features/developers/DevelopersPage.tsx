import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useIsLogin } from '#/account/useUserStore'
import { AdConversions } from '#/analytics/visitor/AdConversions'
import { HomeHeader } from '#/domain/runs/entrance/HomeHeader'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import type { PopupId } from '#/foundation/popupIds'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { Button } from '#/ui-kit/controls/Button'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { BoardTab } from './board/boardTabs'
import { Closing } from './Closing'
import { Contact } from './Contact'
import styles from './DevelopersPage.module.css'
import { Guide } from './Guide'
import { Hero } from './Hero'
import { Ideas } from './Ideas'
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
  <div className={styles.board} />,
)

/** What the API is, what it costs and how one starts; for developers with an account also what is theirs. */
export function DevelopersPage({ target }: ScreenParams[PopupId.DevelopersPage]) {
  const isLogin = useIsLogin()
  const pageRef = useRef<HTMLDivElement>(null)
  const pricingRef = useRef<HTMLElement>(null)
  const [tab, setTab] = useState<BoardTab>('overview')

  function showPrices() {
    pricingRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'start' })
  }

  const start = () => withAccount(showPrices)
  const openKeys = () =>
    withAccount(() => {
      setTab('keys')
      pageRef.current?.scrollTo({ top: 0, behavior: smoothScroll() })
    })

  const arrive = useEffectEvent(() => {
    AdConversions.visitTrack()
    if (target === 'api_price') start()
  })
  useEffect(() => arrive(), [])

  return (
    <div ref={pageRef} className={styles.page}>
      <HomeHeader>
        {!isLogin && (
          <Button
            type="secondary"
            size="small"
            className={TrackClickClass.API_PAGE_LOGIN}
            onClick={() => withAccount(() => {})}
          >
            {i18n.get('Login_Login_Action')}
          </Button>
        )}
      </HomeHeader>
      <main className={styles.content}>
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
        <Contact />
        <Closing onStart={start} />
      </main>
    </div>
  )
}
