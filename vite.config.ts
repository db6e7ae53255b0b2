import react from '@vitejs/plugin-react'
import { defineConfig } from 'vitest/config'
import { kitPage } from './platform/kit/kitPage'
import { platform } from './platform/plugin'
import { brand } from './scripts/brand/brand'
import { groupChunks } from './scripts/groupChunks'
import { inlineEnums } from './scripts/inlineEnums'
import { layerStyles } from './scripts/layerStyles'
import { licences } from './scripts/licences'
import { retryImports } from './scripts/retryImports'
import { findPageTests } from './scripts/sortTests'
import { trimRouter } from './scripts/trimRouter'
import { widePage } from './scripts/widePage'

// A component that cannot be compiled fails the build. Tests may take hooks as values, which never can.
const panicThreshold = process.env.VITEST ? 'none' : 'all_errors'
const pageTests = process.env.VITEST ? findPageTests() : []
const port = Number(process.env.PORT) || 4100
process.env.VITE_BUILD_TIME ??= new Date().toISOString().slice(0, 16).replace('T', ' ')

export default defineConfig({
  root: 'web_offline',
  envDir: import.meta.dirname,
  publicDir: 'public',
  server: { port, strictPort: true },
  preview: { port, strictPort: true },
  build: {
    outDir: '../dist',
    emptyOutDir: true,
    target: 'es2022',
    // All web views that can run the rest know how to fetch ahead.
    modulePreload: { polyfill: false },
    rolldownOptions: {
      // A package of the compiler's says "use no memo", which only the compiler reads.
      checks: { moduleLevelDirective: false },
      optimization: { inlineConst: { mode: 'all', pass: 3 } },
    },
  },
  plugins: [
    brand(),
    inlineEnums(),
    react({ compiler: { panicThreshold } }),
    trimRouter(),
    groupChunks(),
    layerStyles(),
    retryImports(),
    licences(),
    widePage(),
    platform(),
    kitPage(),
  ],
  test: {
    root: '.',
    setupFiles: ['scripts/quietPage.ts', 'scripts/endTimers.ts', 'scripts/waitPatiently.ts'],
    silent: 'passed-only',
    hookTimeout: 180_000,
    testTimeout: 180_000,
    projects: [
      { extends: true, test: { name: 'page', pool: 'vmThreads', include: pageTests } },
      {
        extends: true,
        test: {
          name: 'platform',
          include: ['src/**/*.test.{ts,tsx}', 'platform/**/*.test.ts', 'scripts/**/*.test.ts'],
          exclude: pageTests,
        },
      },
    ],
  },
})
