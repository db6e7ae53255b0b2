// @vitest-environment happy-dom
import { afterEach, expect, test, vi } from 'vitest'
import { abTestVars } from './abTestVars'
import { getAbTestConfig, getAbVar } from './abVariableReader'

type Command = [name: string, ...values: unknown[]]

/** A service that knows some variables; without any it never answers, like a blocked script. */
function installService(variables?: Record<string, unknown>) {
  // The same array is returned and keeps growing, so a test can count commands sent later.
  const commands: Command[] = []
  window.collectEvent = (...command) => {
    commands.push(command as Command)
    // The reader functions pass their callback as the last argument.
    const answer = command.at(-1) as (value: unknown) => void
    if (!variables) return
    // Only null and undefined fall back to the default, so false and '' count as real answers.
    // Other commands get all variables, each wrapped in { val }.
    if (command[0] === 'getVar') answer(variables[String(command[1])] ?? command[2])
    else answer(Object.fromEntries(Object.entries(variables).map(([name, val]) => [name, { val }])))
  }
  return commands
}

// Removing the service lets the next test start without one.
afterEach(() => {
  delete window.collectEvent
  vi.useRealTimers()
})

test('without the service every variable has its default at once', async () => {
  expect(await getAbVar('onboarding_old', 'OnlineA')).toBe('OnlineA')
  expect(await getAbTestConfig('onboarding_old')).toBeNull()
  expect(await abTestVars.video_show_type.sync()).toBe('top_carousel')
})

test('a service that stays silent holds nobody up for long', async () => {
  // Must come before the questions are asked, so that their time limit runs on the fake clock.
  vi.useFakeTimers()
  installService()
  const answers = Promise.all([getAbVar('a', 1, true), abTestVars.credits_test_all.sync()])
  // Exactly the limit after which askService gives up; any less would leave the answers pending.
  await vi.advanceTimersByTimeAsync(1500)
  expect(await answers).toEqual([1, '1'])
})

test('the service is asked once for each variable, and its answer may be false', async () => {
  const commands = installService({ is_fullplay_speedup: false, empty: '' })
  expect(abTestVars.is_fullplay_speedup.get()).toBe(true)
  await abTestVars.is_fullplay_speedup.sync()
  await abTestVars.is_fullplay_speedup.sync()
  expect(abTestVars.is_fullplay_speedup.get()).toBe(false)
  // Checked before getAbTestConfig, which sends a command of its own. That last call yields null
  // because an empty configuration counts as none.
  expect(commands).toHaveLength(1)
  expect(await getAbTestConfig('empty')).toBeNull()
})
