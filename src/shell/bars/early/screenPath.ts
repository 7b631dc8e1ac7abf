/** The parts of the screen's path, which is the hash of the URL or, on the web site, the path. */
export function screenPath(): [section: string, screen: string] {
  const onWeb = /^\/our-registry\/?(.*)/.exec(location.pathname)?.[1]
  const [section = '', screen = ''] = (onWeb ?? location.hash.replace(/^#?\/?/, '')).split(/[/?]/)
  return [section, screen]
}
