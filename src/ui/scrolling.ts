/** Whether the user has turned off animations. */
export const isMotionReduced = () => matchMedia('(prefers-reduced-motion: reduce)').matches

/** The `behavior` for scrolling by script. */
export const scrollBehavior = (): ScrollBehavior => (isMotionReduced() ? 'auto' : 'smooth')
