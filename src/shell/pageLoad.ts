/** What the browser knows of this page's load: how it came about, and when its steps ended. */
export const pageLoad = () =>
  performance.getEntriesByType('navigation')[0] as PerformanceNavigationTiming | undefined
