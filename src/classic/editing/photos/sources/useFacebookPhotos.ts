import { computed, ref, shallowRef } from 'vue'
import { FBwrapper, startSocialLogin, type GraphReply } from '@/shell/native/FBwrapper'
import { useHasLeft } from '@/shell/guards/useAction'
import { withTimeout } from '@/shell/guards/withTimeout'
import { ifUsable, isRecord, listOf, readAs, type Check } from '@/shell/guards/shape'
import { getString } from '../../../shell/texts'
import { giveUp } from './sourceHash'

const START_TIME = 3_000
const REPLY_TIME = 30_000
const PERMISSION = 'user_photos'

async function ask(path: string): Promise<GraphReply> {
  const reply = new Promise<GraphReply>((resolve) => FBwrapper.api(path, resolve))
  return (await withTimeout(reply, REPLY_TIME)) ?? { error: 'No response' }
}

const isPhotoPermission = (entry: unknown) =>
  isRecord(entry) && entry.permission === PERMISSION && entry.status === 'granted'

/** Whether the couple has allowed access to its photos; `undefined` if Facebook does not say. */
async function mayReadPhotos(): Promise<boolean | undefined> {
  const { error, data } = await ask('/me/permissions?fields=permission,status')
  return error ? undefined : Array.isArray(data) && data.some(isPhotoPermission)
}

/** Loads a list of albums or photos. After errors that the couple cannot solve here, the chooser opens again. */
export function useFacebookPhotos<Entry>(path: string, isEntry: Check<Entry>, argument?: string) {
  const entries = shallowRef<Entry[]>()
  const needsPermission = ref(false)
  const hasLeft = useHasLeft()

  function fail(): void {
    if (!hasLeft()) giveUp('lbl_error_getting_facebook', argument)
  }

  async function load(): Promise<void> {
    const { error, data } = await ask(path)
    const found = readAs(data, ifUsable(listOf(isEntry)), 'photos')
    if (error) needsPermission.value = true
    else if (!found) fail()
    else if (found.length) entries.value = found
    else {
      const isPermitted = await mayReadPhotos()
      if (isPermitted === undefined) return fail()
      if (isPermitted) entries.value = []
      else needsPermission.value = true
    }
  }

  async function start(): Promise<void> {
    const isReady = await withTimeout(
      startSocialLogin().then(
        () => true,
        () => false,
      ),
      START_TIME,
    )
    if (hasLeft()) return
    if (isReady) await load()
    else fail()
  }

  function askAgain(): void {
    needsPermission.value = false
    FBwrapper.login(PERMISSION, () => void load(), fail, { return_scopes: true, auth_type: 'rerequest' })
  }

  const question = computed(() => ({
    actionShow: needsPermission.value,
    actionText: getString('spa_fb_authorize_photos'),
    actionButtonText: getString('spa_OK'),
    onActionButton: askAgain,
  }))

  void start()
  return { entries, isLoading: computed(() => !entries.value && !needsPermission.value), question }
}
