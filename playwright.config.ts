import { defineConfig, devices } from '@playwright/test'
import { findChromium } from './scripts/prepare.mjs'

// A port of its own, so that several can test at the same time. Workers read it from here. Those above 32,000 may be taken
// by any connection that leaves the machine.
process.env.E2E_PORT ??= String(20_000 + (process.pid % 12_000))
const port = process.env.E2E_PORT

/** For each step. One that hangs is tried again while the others still run, and not after all of them. */
const PATIENCE_MS = 90_000

/** Journeys through the built client on a platform of their own. Run `npm run build` first. */
export default defineConfig({
  testDir: 'e2e',
  // Not how fast it is, but whether it happens: the machine may be busy.
  timeout: 300_000,
  expect: { timeout: PATIENCE_MS, toPass: { timeout: PATIENCE_MS } },
  retries: 2,
  fullyParallel: true,
  // Each waits a good part of its time.
  workers: '75%',
  reporter: 'list',
  use: {
    actionTimeout: PATIENCE_MS,
    launchOptions: { executablePath: await findChromium() },
    // Recording costs some fifth of a journey's processor time.
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
  },
  projects: [
    {
      name: 'phone',
      testIgnore: 'wide/**',
      use: { ...devices['Pixel 7'], userAgent: undefined, baseURL: `http://app.localhost:${port}` },
    },
    {
      name: 'wide',
      testMatch: 'wide/**/*.spec.ts',
      use: { viewport: { width: 1280, height: 800 }, baseURL: `http://desktop.localhost:${port}` },
    },
  ],
  webServer: {
    command: 'node scripts/serve.mjs --no-build',
    url: `http://localhost:${port}/platform/drawn`,
    timeout: 300_000,
    env: { PORT: port, PLATFORM_DATA: 'memory', PLATFORM_SPEED: '5', PLATFORM_PICTURES: 'simple' },
    gracefulShutdown: { signal: 'SIGTERM', timeout: 5000 },
  },
})
