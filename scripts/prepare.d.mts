/**
 * Gives TypeScript callers the types of exports from prepare.mjs.
 */
export const ROOT: string
export function installPackages(): void
export function findChromium(wanted?: { isWhole?: boolean }): Promise<string | undefined>
export function provideChromium(): Promise<string | undefined>
