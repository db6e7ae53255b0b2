/*
 * Finds the enclosing `[data-popup-panel]` from the button's own ref and follows that panel's
 * scrolling. One listener feeds both the panel's `data-scrolled` attribute and the state that
 * shows the button. The button stays mounted while hidden, since both the effect and the click
 * start their search from it.
 */
import { useEffect, useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BackToTop.module.css'

const SHOWN_FROM_PX = 200
/** From here on the bar stands out. */
const SCROLLED_PX = 20

/** Stands in a page, and leads back to its top once one has read on. */
export default function BackToTop() {
  const ref = useRef<HTMLButtonElement>(null)
  const [isShown, setIsShown] = useState(false)

  useEffect(() => {
    const page = ref.current?.closest('[data-popup-panel]')
    if (!page) return
    function follow() {
      const { scrollTop = 0 } = page ?? {}
      // The two limits differ at the edge: 20 leaves the attribute off and 21 sets it, while the
      // button shows at exactly 200.
      page?.toggleAttribute('data-scrolled', scrollTop > SCROLLED_PX)
      setIsShown(scrollTop >= SHOWN_FROM_PX)
    }
    // A panel may already be scrolled at mount, and no event would tell of it.
    follow()
    page.addEventListener('scroll', follow, { passive: true })
    return () => page.removeEventListener('scroll', follow)
  }, [])

  const name = i18n.get('CollectionDetails_BackToTop_ToolTip')
  return (
    <button
      ref={ref}
      type="button"
      hidden={!isShown}
      className={classNames(styles.button, TrackClickClass.CLICK_TO_TOP)}
      aria-label={name}
      title={name}
      onClick={() =>
        ref.current?.closest('[data-popup-panel]')?.scrollTo({ top: 0, behavior: smoothScroll() })
      }
    >
      <SvgIcon icon="base-toTop" size={20} />
    </button>
  )
}
