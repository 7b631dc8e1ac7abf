/** The parts of the screen's path, which stands behind the "#" or, on the web site, is the address itself. */
export function screenPath(): [section: string, screen: string] {
  const onWeb = /^\/our-registry\/?(.*)/.exec(location.pathname)?.[1]
  const [section = '', screen = ''] = (onWeb ?? location.hash.replace(/^#?\/?/, '')).split(/[/?]/)
  return [section, screen]
}
