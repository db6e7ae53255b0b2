import processConsole from 'node:console'

// The page of a test writes to the console of the process, past vitest. What it says of requests that are meant to
// fail would stand between the results; through vitest it is shown with failed tests only.
for (const kind of ['error', 'warn'] as const) {
  const write = processConsole[kind]
  processConsole[kind] = (...words) => (console === processConsole ? write : console[kind])(...words)
}
