import { attempt } from '@/platform/attempt'
import { WV } from '@/shell/session/wv'
import { isEditor } from '../shared/coupleOnly'

/** A browser that keeps nothing could not remember that it has seen the reminder. */
const isUnmarked = (flag: string) => attempt(() => localStorage.getItem(flag) !== 'true')

/** Guests of a registry in US dollars are reminded of their gift, once a browser. */
export const mayRemind = () =>
  Boolean(WV.isUsUsd && WV.use_abandon_popup && WV.need_gdpr && !WV.user_view && !isEditor()) &&
  ['giftAdded', 'abandonShown'].every(isUnmarked)
