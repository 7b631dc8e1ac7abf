import { WV } from '@/shell/session/wv'

export const isMobileBrowser = () =>
  WV.isApp || /android|webos|iphone|ipad|ipod|blackberry|mobile|windows phone/i.test(navigator.userAgent)
