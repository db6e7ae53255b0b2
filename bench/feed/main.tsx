/*
 * Fills the page with a masonry grid of generated cards, 5000 on a phone or 10 000 pairs in a wide
 * window, once the icons are loaded.
 */
import '#/ui-kit/theme/theme.css'
import { createRoot } from 'react-dom/client'
import { loadIcons } from '#/ui-kit/icons/iconMarkup'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { wallColumns } from '#/ui-kit/lists/wallColumns'
import { FeedCard } from './FeedCard'
import { makeApps } from './makeApps'

const PHONE_CARDS = 5000
const WIDE_CARDS = 10_000
/**
 * Read once at the start, so the window must have its size before the page opens.
 */
const isWide = innerWidth > 1000

async function show() {
  await loadIcons()
  const apps = makeApps(isWide ? WIDE_CARDS : PHONE_CARDS)
  const root = document.getElementById('root')
  if (!root) return
  root.style.height = '100dvh'
  createRoot(root).render(
    <MasonryGrid
      data={apps}
      gap={isWide ? 20 : 6}
      columns={isWide ? wallColumns : undefined}
      noRepeated
      renderer={(app, _index, width) => <FeedCard app={app} width={width} isPair={isWide} />}
    />,
  )
}

show()
