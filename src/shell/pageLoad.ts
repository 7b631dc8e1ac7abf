/** The browser's data about the page load: its type and its timing. */
export const pageLoad = () =>
  performance.getEntriesByType('navigation')[0] as PerformanceNavigationTiming | undefined
