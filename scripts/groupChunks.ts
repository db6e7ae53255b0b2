import { resolve } from 'node:path'
import type { Plugin, Rolldown } from 'vite'
import { gatherLoads } from './gatherLoads'

/** Each group holds what its roots import and no earlier group has. */
const GROUPS = {
  start: ['../web_offline/divert.ts', 'main.ts'],
  views: ['renderClient.tsx'],
  shell: ['phone/PhoneShell.tsx'],
  popups: ['phone/containers/PopupEntryView.tsx'],
  welcome: [
    'features/onboarding/Onboarding.tsx',
    'features/onboarding/fetchOnboardingApps.ts',
    'features/onboarding/preloadOnboarding.ts',
  ],
  // Needed for a new guest, who may arrive before the first screen stands.
  guest: ['analytics/events/registerProperties.ts'],
  // From here on: what the phone fetches as soon as its first screen stands.
  common: [
    // Names the replies that are kept. The wide home page begins with one.
    'foundation/media/digestFile.ts',
    // Closes a page of a wide window before its code is there.
    'navigation/usePopupBack.ts',
  ],
  tasks: [
    'start/FeatureRoutines.tsx',
    'start/offers/startOffers.ts',
    'domain/apps/trackAppVisit.ts',
    'domain/runs/entrance/TaskEntranceButton.tsx',
    'ui-kit/feedback/ErrorView.tsx',
  ],
  app: ['features/app-detail/page/AppDetailPage.tsx', 'features/app-detail/form/sheet/AppDetail.tsx'],
  form: ['domain/forms/run/AppForm.tsx'],
  // What the wide layout begins with.
  lists: ['desktop/DesktopShell.tsx', 'features/feed/wide/HomePage.tsx'],
  // And where the address names another screen.
  outlines: ['desktop/drawOutlines.ts'],
}
const OF_WIDE_HOME = [...GROUPS.start, ...GROUPS.views, ...GROUPS.common, ...GROUPS.lists]
/** What the phone begins with, and wide windows need only for some screens, travels with the list of these. */
const OF_PHONE_HOME = ['shell', 'popups']
/** Where the wide home page finds what it needs of these groups, without the rest of them. */
const SHARED: Record<string, string> = { welcome: 'popups', tasks: 'common', app: 'common', form: 'common' }

/** Exported beside what the popups need, with texts in thirty languages. Only the form uses it. */
const STRAY = /\/DismissButton\.mjs$/
/** The phone needs their list at once, a wide window only for a screen that has no wide view yet. */
const PHONE_VIEWS = /\/(p|\w+P)honeViews\.ts$/
/** A picture of the brand. All are named in one file, and each is needed only where it is shown. */
const PICTURE = /\/web_offline\/brand\/(\w+)\.svg\?url|\/config\/brand\/(i18nImage)\.ts$/
const AT_FIRST = ['start', 'views', 'shell', 'screens', 'popups', 'welcome']
/** The start knows the files of all screens. Their names would weigh 3 KB there. */
const [NAMED, UNNAMED] = ['assets/[name]-[hash].js', 'assets/p-[hash].js']
const [NAMED_ASSET, UNNAMED_ASSET] = ['assets/[name]-[hash][extname]', 'assets/p-[hash][extname]']
const SHORT_ASSET = /\.(css|svg)$/
const TESTERS_TOOL = /\/features\/testing\//
const SOURCES = resolve(import.meta.dirname, '../src')

const LAYOUT = /\/src\/(phone|desktop)\//
const groupOf = (name: string) => name.replace(/-(phone|desktop)$/, '')

/** Comes with the first screen, or is what the first tap leads to. */
const comesSoon = (file: string) =>
  Object.values(GROUPS)
    .flat()
    .some(root => resolve(SOURCES, root) === `${file}.tsx`)

function sortModules(context: Rolldown.ChunkingContext): Map<string, string> {
  const groups = new Map<string, string>()
  const pictures = new Map<string, string>()
  const importsOf = (id: string) => context.getModuleInfo(id)?.importedIds ?? []
  const ofWideHome = new Set(OF_WIDE_HOME.map(root => resolve(SOURCES, root)))
  // Goes on with what it adds.
  for (const id of ofWideHome) for (const imported of importsOf(id)) ofWideHome.add(imported)

  const layouts = new Map<string, string | undefined>()
  /** The layout whose files alone lead to a module. */
  function layoutOf(id: string): string | undefined {
    const [, own] = LAYOUT.exec(id) ?? []
    if (own || layouts.has(id)) return own ?? layouts.get(id)
    // For imports that lead back here.
    layouts.set(id, undefined)
    const { importers = [], dynamicImporters = [] } = context.getModuleInfo(id) ?? {}
    const [layout, ...others] = new Set([...importers, ...dynamicImporters].map(layoutOf))
    if (!others.length) layouts.set(id, layout)
    return layouts.get(id)
  }
  /** No file leads back to one that imports it: what both layouts use never imports what is only one's own. */
  function nameFor(id: string, group: string): string {
    const layout = layoutOf(id)
    if (PHONE_VIEWS.test(id)) return 'screens'
    // The welcome is the phone's as a whole.
    if (layout && group !== 'welcome') return `${group}-${layout}`
    if (ofWideHome.has(id)) return SHARED[group] ?? group
    // The wide home page does without.
    return OF_PHONE_HOME.includes(group) ? 'screens' : group
  }
  function add(id: string, group: string) {
    if (groups.has(id) || pictures.has(id)) return
    const [, picture, shared] = PICTURE.exec(id) ?? []
    if (picture || shared) pictures.set(id, picture ?? shared)
    else groups.set(id, STRAY.test(id) ? 'form' : nameFor(id, group))
    if (!STRAY.test(id)) for (const imported of importsOf(id)) add(imported, group)
  }
  for (const [group, roots] of Object.entries(GROUPS)) {
    for (const root of roots) {
      const id = resolve(SOURCES, root)
      if (!context.getModuleInfo(id)) throw new Error(`${root} has moved: change its place in GROUPS, too`)
      add(id, group)
    }
  }
  const early = [...groups].flatMap(([id, group]) =>
    AT_FIRST.includes(groupOf(group)) ? (context.getModuleInfo(id)?.code ?? '') : [],
  )
  for (const [id, picture] of pictures)
    groups.set(id, early.some(code => code.includes(`.image.${picture}`)) ? 'start' : 'common')
  return groups
}

/** Files that import each other: one of them would run before what it needs is there. */
function findCircle(chunks: Rolldown.OutputChunk[]): Rolldown.OutputChunk[] {
  const names = new Set(chunks.map(({ fileName }) => fileName))
  const wanted = new Set(chunks.flatMap(({ imports }) => imports))
  const rest = chunks.filter(
    ({ fileName, imports }) => wanted.has(fileName) && imports.some(name => names.has(name)),
  )
  return rest.length < chunks.length ? findCircle(rest) : rest
}

/**
 * Lets travel together what always comes together. Without it, every set of screens that share a module gets a
 * file of its own, and opening an app takes seventy requests.
 */
export function groupChunks(): Plugin[] {
  let groups: Map<string, string> | undefined
  const findGroup = (id: string, context: Rolldown.ChunkingContext) => {
    groups ??= sortModules(context)
    return groups.get(id)
  }
  const grouping: Plugin = {
    name: 'group-chunks',
    apply: 'build',
    // Else the chunk with their list would ask for them all.
    transform: { filter: { id: PICTURE }, handler: code => ({ code, map: null, moduleSideEffects: false }) },
    config: () => ({
      build: {
        rolldownOptions: {
          output: {
            chunkFileNames: ({ name, moduleIds }) =>
              groupOf(name) in GROUPS || moduleIds.some(id => TESTERS_TOOL.test(id)) ? NAMED : UNNAMED,
            assetFileNames: ({ names: [name = ''] }) =>
              SHORT_ASSET.test(name) && !(groupOf(name.replace('.css', '')) in GROUPS)
                ? UNNAMED_ASSET
                : NAMED_ASSET,
            codeSplitting: {
              includeDependenciesRecursively: false,
              groups: [{ name: findGroup, debugName: 'what comes together' }],
            },
          },
        },
      },
    }),
    /** What is run once the configuration is there, or while it comes, need not wait for it to travel. */
    transformIndexHtml(_, { path, bundle = {} }) {
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
      const [views, shared, shell, screens] = ['views', 'shell', 'shell-phone', 'screens'].map(group =>
        chunks.find(({ name }) => name === group),
      )
      if (path !== '/index.html' || !views || !shared || !shell || !screens) return []
      const circle = findCircle(chunks).map(({ name }) => name)
      if (circle.length) throw new Error(`Files of the build import each other: ${circle.join(', ')}`)
      if (
        chunks.some(
          ({ isEntry, imports }) =>
            isEntry && [shared, shell].some(({ fileName }) => imports.includes(fileName)),
        )
      )
        throw new Error(
          'What runs at once imports the shell, which needs the configuration: name it in GROUPS.start',
        )
      const styles = [shared, shell].flatMap(({ viteMetadata }) => [...(viteMetadata?.importedCss ?? [])])
      const link = (attrs: Record<string, string>, injectTo: 'head' | 'body' = 'head') => ({
        tag: 'link',
        attrs: { crossorigin: true, ...attrs },
        injectTo,
      })
      return [
        ...[views, shared].map(({ fileName }) => link({ rel: 'modulepreload', href: `/${fileName}` })),
        // Whoever switches the page to the wide layout leaves these out.
        ...[shell, screens].map(({ fileName }) =>
          link({ rel: 'modulepreload', href: `/${fileName}`, 'data-layout': 'phone' }),
        ),
        // After the splash, which doesn't wait for it.
        ...styles.map(file => link({ rel: 'stylesheet', href: `/${file}`, 'data-layout': 'phone' }, 'body')),
      ]
    },
  }
  return [gatherLoads(comesSoon), grouping]
}
