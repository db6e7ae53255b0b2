/*
 * Shows the results of test runs in a carousel and, from two works up, in a strip of thumbnails
 * below it. A swipe and a tap on a thumbnail both store the id of the chosen work, and the index
 * shared by the glow, the carousel and the strip is worked out from that id on each render. Works
 * and images are paired by position, so both lists have to be in the same order.
 */
import { useEffect, useRef, useState } from 'react'
import { useFormDraft } from '#/domain/build/form/formDraft'
import type { VersionWorkImage } from '#/domain/build/versionWorks'
import type { Result } from '#/domain/runs/model/readResult'
import { ResultGlow } from '#/domain/runs/ResultGlow'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Carousel } from '#/ui-kit/lists/Carousel'
import { HorizontalVirtualList } from '#/ui-kit/lists/HorizontalVirtualList'
import { ResultHeader } from './ResultHeader'
import { TrialWork } from './TrialWork'
import styles from './TrialWorks.module.css'

const GAP_PX = 8

interface TrialWorksProps {
  works: Result[]
  /** How each work is shown. */
  images: VersionWorkImage[]
  onClose: () => void
}

/** The works of test runs: one at a time, and all of them in a strip. */
export function TrialWorks({ works, images, onClose }: TrialWorksProps) {
  // An id and not a position, so the choice stays with its work when others are added before it.
  const [chosenId, setChosenId] = useState<Id>()
  // While nothing is chosen, or once the chosen work is gone, findIndex gives -1, and the lower
  // bound of 0 turns that into the first work.
  const index = Math.max(
    0,
    works.findIndex(({ id }) => id === chosenId),
  )
  const shown = works.map((work, at) => ({ id: work.id, work, image: images[at] }))
  const stillOf = ({ image }: (typeof shown)[number]) => image.coverImage || image.url

  // Nobody else has seen the app yet.
  useEffect(() => {
    // Where the host has no such function the call is skipped. The flag goes up on mount and down
    // on unmount, so it does not outlast this screen.
    hostBridge.setSecureFlag?.(true)
    return () => hostBridge.setSecureFlag?.(false)
  }, [])

  return (
    <>
      <ResultGlow images={shown} index={index} urlOf={stillOf} />
      <ResultHeader onClose={onClose} />
      <div className={styles.pages}>
        <Carousel
          items={shown}
          index={index}
          onSwipe={at => setChosenId(shown[at].id)}
          renderPage={({ work, image }, isShown) => <TrialWork work={work} image={image} isShown={isShown} />}
        />
      </div>
      {shown.length > 1 && (
        <Strip
          items={shown.map(item => ({ id: item.id, src: stillOf(item) }))}
          index={index}
          onChoose={setChosenId}
        />
      )}
    </>
  )
}

interface StripProps {
  items: { id: Id; src: string }[]
  index: number
  onChoose: (id: Id) => void
}

function Strip({ items, index, onChoose }: StripProps) {
  const draft = useFormDraft()
  const scrollerRef = useRef<HTMLDivElement>(null)

  // Runs after the render is in the DOM, when aria-current has moved to the new button: for index
  // 3 it looks for data-place 3. The list is virtual, so a thumbnail far out of view may have no
  // element, and then nothing is scrolled here.
  useEffect(() => {
    const chosen = scrollerRef.current?.querySelector(`[aria-current][data-place="${index}"]`)
    chosen?.scrollIntoView({ behavior: smoothScroll(), inline: 'center', block: 'nearest' })
  }, [index])

  return (
    <div ref={scrollerRef} className={styles.strip}>
      <HorizontalVirtualList
        originalList={items}
        scrollContainerRef={scrollerRef}
        gap={GAP_PX}
        selectedIndex={index}
        onReachEnd={() => void draft.loadMoreWorks()}
        itemRender={({ id, src }, at) => (
          <button
            type="button"
            className={styles.thumb}
            aria-label={i18n.get('Business_Result_Label')}
            aria-current={at === index || undefined}
            data-place={at}
            onClick={() => onChoose(id)}
          >
            <img src={cdnImageUrl(src, { resize: '100' })} alt="" />
          </button>
        )}
      />
    </div>
  )
}
