import { env } from '#/foundation/config/env'
import { AbTestGroup, OnboardingOpVariant } from './commercialStore'

/** Screens wait for the answer, and the service's script may be blocked. */
const ANSWER_LIMIT_MS = 1500

/**
 * Asks the outside experiment service. Nothing is answered at once where there is no service, and after a
 * moment where it stays silent; the service itself may also answer with nothing.
 */
export function askService<Answer>(
  command: string,
  ...values: unknown[]
): Promise<{ answer: Answer } | undefined> {
  const { collectEvent } = window
  if (!collectEvent) return Promise.resolve(undefined)
  return new Promise(resolve => {
    setTimeout(resolve, ANSWER_LIMIT_MS)
    collectEvent(command, ...values, (answer: Answer) => resolve({ answer }))
  })
}

type AllVars = Record<string, { val?: unknown } | undefined> | undefined

async function readAllVars(): Promise<AllVars> {
  return (await askService<AllVars>('getAllVars'))?.answer
}

/** One variable's value for the present user. Reading it in production counts the user into the experiment. */
export async function getAbVar<Value>(name: string, defaultValue: Value, force = false): Promise<Value> {
  if (!window.collectEvent) return defaultValue
  if (env.isProd || force) {
    const reply = await askService<Value>('getVar', name, defaultValue)
    return reply ? reply.answer : defaultValue
  }
  const variables = await readAllVars()
  if (!variables) console.error(`the experiment variable "${name}" could not be read`)
  return (variables?.[name]?.val as Value | undefined) ?? defaultValue
}

/** An experiment's configuration, read without joining the experiment. */
export async function getAbTestConfig<Config>(name: string): Promise<Config | null> {
  const variables = await readAllVars()
  return (variables?.[name]?.val as Config | undefined) || null
}

export const getOnboardingOldVariant = () => getAbVar<AbTestGroup>('onboarding_old', AbTestGroup.OnlineA)

export const getFilterDetailsPageVariant = () =>
  getAbVar<AbTestGroup>('Filter_Details_Page', AbTestGroup.OnlineA)

export const getOnboardingOpVariant = () =>
  getAbVar<OnboardingOpVariant>('onboarding_op', OnboardingOpVariant.DEFAULT)
