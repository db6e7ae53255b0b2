/** Motion makes some people ill. They say so to their system, and it tells us. */
export const wantsLessMotion = (): boolean => window.matchMedia('(prefers-reduced-motion: reduce)').matches

/** How scripts scroll where one should see the way: browsers don't ask the system about that. */
export const smoothScroll = (): ScrollBehavior => (wantsLessMotion() ? 'instant' : 'smooth')
