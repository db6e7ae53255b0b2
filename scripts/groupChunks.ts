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
  // From here on: what is fetched as soon as the first screen stands.
  tasks: [
    'phone/start/FeatureRoutines.tsx',
    'phone/start/offers/startOffers.ts',
    'features/app-detail/stores/trackAppVisit.ts',
    'domain/runs/entrance/TaskEntranceButton.tsx',
    'ui-kit/feedback/ErrorView.tsx',
  ],
  app: ['features/app-detail/page/AppDetailPage.tsx', 'features/app-detail/form/sheet/AppDetail.tsx'],
  form: ['domain/forms/run/AppForm.tsx'],
}

/** Exported beside what the popups need, with texts in thirty languages. */
const STRAYS = /\/DismissButton\.mjs$/
/** A picture of the brand. All are named in one file, and each is needed only where it is shown. */
const PICTURE = /\/web_offline\/brand\/(\w+)\.svg\?url|\/config\/brand\/(i18nImage)\.ts$/
const AT_FIRST = ['start', 'views', 'shell', 'popups', 'welcome']
/** The start knows the files of all screens. Their names would weigh 3 KB there. */
const [NAMED, UNNAMED] = ['assets/[name]-[hash].js', 'assets/p-[hash].js']
const [NAMED_ASSET, UNNAMED_ASSET] = ['assets/[name]-[hash][extname]', 'assets/p-[hash][extname]']
const SHORT_ASSET = /\.(css|svg)$/
const TESTERS_TOOL = /\/features\/testing\//
const SOURCES = resolve(import.meta.dirname, '../src')

/** Comes with the first screen, or is what the first tap leads to. */
const comesSoon = (file: string) =>
  Object.values(GROUPS)
    .flat()
    .some(root => resolve(SOURCES, root) === `${file}.tsx`)

function sortModules(context: Rolldown.ChunkingContext): Map<string, string> {
  const groups = new Map<string, string>()
  const pictures = new Map<string, string>()
  function add(id: string, group: string) {
    const [, picture, shared] = PICTURE.exec(id) ?? []
    if (picture || shared) pictures.set(id, picture ?? shared)
    if (groups.has(id) || pictures.has(id) || STRAYS.test(id)) return
    groups.set(id, group)
    for (const imported of context.getModuleInfo(id)?.importedIds ?? []) add(imported, group)
  }
  for (const [group, roots] of Object.entries(GROUPS)) {
    for (const root of roots) {
      const id = resolve(SOURCES, root)
      if (!context.getModuleInfo(id)) throw new Error(`${root} has moved: change its place in GROUPS, too`)
      add(id, group)
    }
  }
  const early = [...groups].flatMap(([id, group]) =>
    AT_FIRST.includes(group) ? (context.getModuleInfo(id)?.code ?? '') : [],
  )
  for (const [id, picture] of pictures)
    groups.set(id, early.some(code => code.includes(`.image.${picture}`)) ? 'start' : 'tasks')
  return groups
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
              name in GROUPS || moduleIds.some(id => TESTERS_TOOL.test(id)) ? NAMED : UNNAMED,
            assetFileNames: ({ names: [name = ''] }) =>
              SHORT_ASSET.test(name) && !(name.replace('.css', '') in GROUPS) ? UNNAMED_ASSET : NAMED_ASSET,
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
      const [views, shell] = ['views', 'shell'].map(group => chunks.find(({ name }) => name === group))
      if (path !== '/index.html' || !views || !shell) return []
      if (chunks.some(({ isEntry, imports }) => isEntry && imports.includes(shell.fileName)))
        throw new Error(
          'What runs at once imports the shell, which needs the configuration: name it in GROUPS.start',
        )
      const styles = [...(shell.viteMetadata?.importedCss ?? [])]
      const link = (attrs: Record<string, string>, injectTo: 'head' | 'body' = 'head') => ({
        tag: 'link',
        attrs: { crossorigin: true, ...attrs },
        injectTo,
      })
      return [
        ...[views, shell].map(({ fileName }) => link({ rel: 'modulepreload', href: `/${fileName}` })),
        // After the splash, which doesn't wait for it.
        ...styles.map(file => link({ rel: 'stylesheet', href: `/${file}` }, 'body')),
      ]
    },
  }
  return [gatherLoads(comesSoon), grouping]
}
