// serve [--dev] [--no-build] [--fresh]   the client with the local platform, on PORT (4100)
import { chooseLocalServices, installPackages, ROOT } from './prepare.mjs'

const LOOK_MS = 500

/**
 * Unset, empty, zero or non-numeric values all fall back to 4100.
 */
const port = Number(process.env.PORT) || 4100
const wishes = new Set(process.argv.slice(2))

process.chdir(ROOT)
process.env.PORT = String(port)
chooseLocalServices()
if (wishes.has('--fresh')) process.env.PLATFORM_FRESH = '1'

try {
  installPackages()
  if (process.env.npm_lifecycle_event) stopWithParent()
  // Loaded only now: a static import would be resolved before installPackages has run, and fail on
  // a fresh checkout.
  const { build, createServer, preview } = await import('vite')
  if (wishes.has('--dev')) {
    const server = await createServer()
    await server.listen()
  } else {
    if (!wishes.has('--no-build')) await build({ logLevel: 'warn' })
    await preview({ logLevel: 'warn' })
  }
  console.log(`
  Try it on a phone      http://app.localhost:${port}/platform
  The Android app only   http://app.localhost:${port}
  In a browser           http://localhost:${port}
  In a wide window       http://desktop.localhost:${port}

  Sign in as free@example.com with the password open-sesame
`)
} catch (error) {
  // Matched on the text of the error, which covers both a worded message and the system's code.
  const isTaken = /already in use|EADDRINUSE/.test(String(error))
  console.error(
    isTaken ? `Port ${port} is taken. Choose another: PORT=4200 npm start` : (error.stack ?? error),
  )
  process.exit(1)
}

// Stopping npm from outside stops its shell, but not what runs in it.
function stopWithParent() {
  const { ppid } = process
  // Once the parent dies, the system gives this process another one, so a changed id means npm is
  // gone. The timer alone doesn't keep the process alive.
  setInterval(() => process.ppid !== ppid && process.exit(), LOOK_MS).unref()
}
