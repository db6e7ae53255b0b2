import { defineConfig, devices } from '@playwright/test'
import { findChromium } from './scripts/prepare.mjs'

const port = Number(process.env.E2E_PORT) || 4190

/** Journeys through the built client on a platform of their own. Run `npm run build` first. */
export default defineConfig({
  testDir: 'e2e',
  timeout: 60_000,
  fullyParallel: true,
  reporter: 'list',
  use: {
    launchOptions: { executablePath: await findChromium() },
    trace: 'retain-on-failure',
    screenshot: 'only-on-failure',
  },
  projects: [
    {
      name: 'android app',
      testMatch: '**/*.spec.ts',
      use: { ...devices['Pixel 7'], userAgent: undefined, baseURL: `http://app.localhost:${port}` },
    },
  ],
  webServer: {
    command: 'node scripts/serve.mjs --no-build',
    url: `http://localhost:${port}/fe/configData`,
    env: { PORT: String(port), PLATFORM_DATA: 'memory', PLATFORM_SPEED: '5' },
    gracefulShutdown: { signal: 'SIGTERM', timeout: 5000 },
  },
})
