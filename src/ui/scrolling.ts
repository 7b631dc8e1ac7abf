/** Whether the person has turned motion off. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches

/** How a script scrolls. */
export const scrollBehavior = (): ScrollBehavior => (isMotionReduced() ? 'auto' : 'smooth')
