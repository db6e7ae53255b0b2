/*
 * Starts a page that shows the canvas of a small workflow on its own. Navigation and paywall get
 * functions that do nothing; then the language is loaded, a template is fetched and laid on the
 * canvas, and the resulting draft is rendered. The language pack is awaited first, because the
 * components look up their texts while rendering.
 */
import '#/ui-kit/theme/theme.css'
import { createRoot } from 'react-dom/client'
import { createDraft } from '#/domain/build/createDraft'
import type { OpenApp } from '#/domain/build/Draft'
import { workflowKind } from '#/domain/build/workflow/workflowDraft'
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import { resizeCanvas } from '#/domain/canvases/model/elements'
import { applyTemplate } from '#/domain/canvases/model/templates'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { createFlow } from '#/domain/workflows/model/flow.fixture'
import { canvasTemplateApi } from '#/foundation/api/canvasTemplateApi'
import type { CanvasTemplate } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { languageState } from '#/foundation/i18n/languageState'
import { loadPack } from '#/foundation/i18n/loadPack'
import { isRtlLocale, LOCALES, type Locale } from '#/foundation/i18n/locales'
import { pageHistory } from '#/foundation/platform/pageHistory'
import { popupStackRef } from '#/foundation/popupStackRef'
import { paywall } from '#/ui-kit/paywall'
import { CanvasPage } from './CanvasPage'

// No layout runs here, so buttons that lead elsewhere lead nowhere.
const stay = () => {}
// Filled while the module loads, before `show` runs. Unlike the others, `holdBack` returns a
// function for its caller to call.
popupStackRef.fill({ getStack: () => [], close: stay, closeAll: stay, holdBack: () => stay })
pageHistory.fill({ push: stay, replace: stay, replaceQuery: stay, loadPage: stay })
paywall.fill({ open: stay })

const query = new URLSearchParams(location.search)

/**
 * One canvas of a small workflow, with the template that the address names: `?template=…&lang=ar-SA`. Without one, it has the
 * first of the world; with `template=none` it is empty.
 */
async function show() {
  // Only an exact match with a listed locale counts; a missing or unknown `lang` gives en-US.
  const locale: Locale = LOCALES.find(each => each === query.get('lang')) ?? 'en-US'
  i18n.init(locale, await loadPack(locale))
  languageState.changeLanguage(locale)
  document.documentElement.lang = locale
  document.documentElement.dir = isRtlLocale(locale) ? 'rtl' : 'ltr'

  const template = await findTemplate(query.get('template'))
  const flow = createFlow(
    ['photo', 'words', 'picture', 'writer', 'canvas'],
    ['photo > picture', 'words > writer'],
  )
  const content = changeNode<'2040'>(flow, 'canvas', ({ canvasInfo, input }) => {
    // The canvas takes the template's shape before its content is laid on it; without a template
    // it takes that of size 1. If `applyTemplate` yields nothing, the resized canvas is kept.
    const { w, h } = CANVAS_SIZES[template?.size ?? 1]
    const canvas = { canvasInfo: resizeCanvas(canvasInfo, { w, h }), input }
    return applyTemplate(canvas, template?.content) ?? canvas
  })
  // The app is cast from its id alone, so other fields read from it on this page are undefined.
  const draft = createDraft(workflowKind, { app: { id: '1' } as OpenApp, content, needTest: false })
  // For tests and measurements.
  Object.assign(globalThis, { draft })
  const root = document.getElementById('root')
  if (root) createRoot(root).render(<CanvasPage draft={draft} />)
}

/**
 * An id from the address goes before the first one listed. A reply without data becomes undefined,
 * which `show` treats like `none`.
 */
async function findTemplate(id: string | null): Promise<CanvasTemplate | undefined> {
  if (id === 'none') return undefined
  const { data } = await canvasTemplateApi.listTemplates({})
  const reply = await canvasTemplateApi.getTemplate(id ?? data?.list[0]?.id ?? '')
  return reply.data ?? undefined
}

show()
