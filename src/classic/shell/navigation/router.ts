import { reactive } from 'vue'
import { marketingTracker, tagManagerQueue } from '@/platform/tracking/analytics'
import { useAction } from '@/shell/guards/useAction'
import { createUnsavedChanges } from './unsavedChanges'

type RouteCallback = (hashList: string[]) => void

const currentHash = () => location.hash.replace(/^#/, '')

function reportPageView(hash: string): void {
  const page = location.pathname.split('/').at(-1)
  marketingTracker.push(['setPath', `/${page}#${hash}`])
  marketingTracker.push(['trackPageView'])
}

function recordedStep(state: unknown): number | undefined {
  const step = (state as { stepNr?: unknown } | null)?.stepNr
  return typeof step === 'number' ? step : undefined
}

/** The router of the classic pages. The hash of the URL selects the screen. */
function createRouter() {
  const unsaved = createUnsavedChanges()
  let callback: RouteCallback | undefined
  /** The number of the current history entry, and of the one whose screen is shown. */
  let stepNr = 0
  let shownStep = 0
  let isReturning = false
  /** The hashes of the history entries, by number. */
  const trail: string[] = []

  const route = reactive({
    /**
     * The current hash without "#", and its parts. Its screen follows a moment later, so a screen reads `shownHash`.
     */
    hash: '',
    hashList: [] as string[],
    /** The parts of the previous hash. */
    oldHash: [''],
    /**
     * The part of the hash that selects the screen, and the rest, such as an item's id. They change together with the
     * screen.
     */
    recognizedPath: '',
    argument: '',
    /** The hash of the screen that is shown. */
    get shownHash(): string {
      return [this.recognizedPath, this.argument].filter(Boolean).join('/')
    },
    /** The next screen opens without a transition. */
    blockNativeTransition: false,
  })

  /** Every navigation resets the mark, so screens set it after they were shown. */
  function setDirty(isDirty: boolean, message?: string): void {
    unsaved.markPage(isDirty, message)
  }

  /** Allows unsaved changes on several screens: only leaving all hashes that match asks. `null` ends this. */
  function setDirtyRegExp(pattern: RegExp | null, message = '', clear?: () => void): void {
    unsaved.markArea(pattern ? { pattern, message, clear } : undefined)
  }

  function accept(hash: string): void {
    reportPageView(hash)
    // The first hash is accepted twice, but must not be its own previous hash.
    if (hash !== route.hash) route.oldHash = route.hash.split('/')
    route.hash = hash
    shownStep = stepNr
    route.hashList = hash.split('/')
    if (callback) {
      setDirty(false)
      callback([...route.hashList])
    }
    if (tagManagerQueue.exists) tagManagerQueue.push({ event: 'optimize.activate' })
  }

  /** A call during the wait needs nothing of its own, because the newest hash counts after it. */
  const { run: follow } = useAction(async () => {
    if (isReturning) {
      isReturning = false
      return
    }
    if (unsaved.isBeingSaved(currentHash())) {
      await unsaved.whenSaved()
      // The couple may have come back meanwhile.
      if (currentHash() === route.hash) return
    }
    if (unsaved.mayLeaveNow(currentHash())) {
      accept(currentHash())
    } else {
      isReturning = true
      history.go(shownStep - stepNr)
    }
  })

  /** Starts listening to changes of the URL. Call it once. */
  function start(): void {
    const numberStep = (state: unknown) => {
      stepNr = recordedStep(state) ?? stepNr + 1
      if (recordedStep(state) === undefined) history.replaceState({ stepNr }, '')
      trail[stepNr] = currentHash()
    }
    let arrived: PopStateEvent | undefined
    window.addEventListener('popstate', (moved) => {
      arrived = moved
      // Moving between two entries with the same hash triggers no "hashchange".
      if (currentHash() === route.hash) shownStep = stepNr = recordedStep(moved.state) ?? stepNr
    })
    window.addEventListener('hashchange', () => {
      numberStep(arrived?.state)
      arrived = undefined
      void follow()
    })
    numberStep(history.state)
    accept(currentHash())
  }

  return Object.assign(route, {
    /** Without this event the page does not start. */
    isSupported: 'onhashchange' in window,
    setDirty,
    setDirtyRegExp,
    start,
    setCallback(installed: RouteCallback): void {
      callback = installed
    },
    /** Shows the screen of the current hash. */
    initialize(): void {
      if (callback) accept(currentHash())
    },
    /** Opens a hash, with or without "#", unless the couple stays because of unsaved changes. */
    gotoHash(hash: string, blockNativeTransition = false): true {
      if (blockNativeTransition) route.blockNativeTransition = true
      const target = hash.startsWith('#') ? hash : `#${hash}`
      if (target !== location.hash) void goTo(target)
      return true
    },
    /**
     * Opens a hash from a finished screen, which is removed from the history. If the couple came from that hash, this
     * goes back to it. `onLeave` is called unless the couple stays because of unsaved changes.
     */
    replaceHash: (hash: string, onLeave?: () => void) => void replaceWith(hash, onLeave),
    /** Whether the couple came from that hash to this screen, perhaps by way of the screen's own further ones. */
    cameFrom: (hash: string) => stepsBackTo(hash) > 0,
  })

  /**
   * The number of history entries since a hash, if only hashes of its area, such as "edit/photos", and of the current
   * one were open since then; otherwise 0.
   */
  function stepsBackTo(hash: string): number {
    const areas = [hash, currentHash()].map((one) => one.split('/').slice(0, 2).join('/'))
    const before = trail.slice(0, stepNr)
    const found = before.lastIndexOf(hash)
    const isNear =
      found >= 0 && before.slice(found).every((passed) => areas.some((area) => passed?.startsWith(area)))
    return isNear ? stepNr - found : 0
  }

  async function replaceWith(hash: string, onLeave?: () => void): Promise<void> {
    const passed = currentHash()
    // The couple has chosen another screen during a save, which takes precedence over what the saved form opens.
    if (hash === passed || passed !== route.hash) return
    const isBeingSaved = unsaved.isBeingSaved(hash)
    if (!isBeingSaved && (!(await unsaved.mayLeave(hash)) || passed !== currentHash())) return
    onLeave?.()
    const steps = stepsBackTo(hash)
    if (steps) return history.go(-steps)
    if (isBeingSaved) return void (location.hash = hash)
    route.hash = route.oldHash.join('/')
    trail[stepNr] = hash
    history.replaceState(history.state, '', new URL(`#${hash}`, location.href))
    accept(currentHash())
  }

  async function goTo(target: string): Promise<void> {
    const hash = target.slice(1)
    if (unsaved.isBeingSaved(hash) || (await unsaved.mayLeave(hash))) location.hash = target
  }
}

export const router = createRouter()
