import { attempt } from '@/platform/attempt'
import { WV } from '@/shell/session/wv'
import { isEditor } from '../shared/coupleOnly'

/** Without local storage the reminder would be shown again and again. */
const isUnmarked = (flag: string) => attempt(() => localStorage.getItem(flag) !== 'true')

/** The reminder is shown once per browser, and only for registries in US dollars. */
export const mayRemind = () =>
  Boolean(WV.isUsUsd && WV.use_abandon_popup && WV.need_gdpr && !WV.user_view && !isEditor()) &&
  ['giftAdded', 'abandonShown'].every(isUnmarked)
