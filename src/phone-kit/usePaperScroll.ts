import { useEffect, useRef, useState } from 'react'
import { showStatusBarText } from '#/foundation/platform/showStatusBarText'
import { useIsCovered } from '#/navigation/useIsCovered'

/** For a page whose header lies on a dark cover until the paper below arrives under it. The status bar follows. */
export function usePaperScroll() {
  const isCovered = useIsCovered()
  const scrollRef = useRef<HTMLDivElement>(null)
  const paperRef = useRef<HTMLDivElement>(null)
  const [isScrolled, setIsScrolled] = useState(false)

  useEffect(() => {
    if (!isCovered) showStatusBarText(isScrolled ? 'dark' : 'light')
  }, [isScrolled, isCovered])

  function followScroll() {
    const { current: scroller } = scrollRef
    const { current: paper } = paperRef
    if (scroller && paper) setIsScrolled(scroller.scrollTop >= paper.offsetTop - 1)
  }

  return { scrollRef, paperRef, isScrolled, followScroll }
}
