import '#/ui-kit/theme/theme.css'
import { createRoot } from 'react-dom/client'
import { loadIcons } from '#/ui-kit/icons/iconMarkup'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { FeedCard } from './FeedCard'
import { makeApps } from './makeApps'

const CARD_COUNT = 5000

async function show() {
  await loadIcons()
  const apps = makeApps(CARD_COUNT)
  const root = document.getElementById('root')
  if (!root) return
  root.style.height = '100dvh'
  createRoot(root).render(
    <MasonryGrid
      data={apps}
      gap={6}
      noRepeated
      renderer={(app, _index, width) => <FeedCard app={app} width={width} />}
    />,
  )
}

show()
