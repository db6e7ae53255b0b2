/** Motion makes some people ill. They say so to their system, and it tells us. */
export const wantsLessMotion = (): boolean => window.matchMedia('(prefers-reduced-motion: reduce)').matches
