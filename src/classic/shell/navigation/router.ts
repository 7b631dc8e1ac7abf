import { reactive } from 'vue'
import { marketingTracker, tagManagerQueue } from '@/platform/tracking/analytics'
import { createUnsavedChanges } from './unsavedChanges'

type RouteCallback = (hashList: string[]) => void

const POLL_EVERY = 50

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

/** The classic pages' navigation: which screen is shown is the part of the address after "#". */
function createRouter() {
  const unsaved = createUnsavedChanges()
  let callback: RouteCallback | undefined
  /** Number of the current history entry, and of the one whose screen last had unsaved changes. */
  let stepNr = 0
  let dirtyStep = 0
  let isReturning = false
  /** The hashes of this page's history entries, by their numbers. */
  const trail: string[] = []

  const route = reactive({
    /** The accepted hash without "#", and its segments. */
    hash: '',
    hashList: [] as string[],
    /** Segments of the hash before. */
    oldHash: [''],
    /** The part of the hash that names a screen, and what follows it (an item's id); they change with the screen. */
    recognizedPath: '',
    argument: '',
    /** The next screen comes without the phone's slide. */
    blockNativeTransition: false,
  })

  /** A screen marks itself after it is shown: every accepted hash takes the mark away. */
  function setDirty(isDirty: boolean, message?: string): void {
    unsaved.markPage(isDirty, message)
    dirtyStep = stepNr
  }

  /** Keeps unsaved work over several screens: only leaving their hashes asks. `null` ends it. */
  function setDirtyRegExp(pattern: RegExp | null, message = '', clear?: () => void): void {
    unsaved.markArea(pattern ? { pattern, message, clear } : undefined)
  }

  function accept(hash: string): void {
    reportPageView(hash)
    // The start hash is accepted twice; the way back must not lead to itself.
    if (hash !== route.hash) route.oldHash = route.hash.split('/')
    route.hash = hash
    route.hashList = hash.split('/')
    if (callback) {
      setDirty(false)
      callback([...route.hashList])
    }
    if (tagManagerQueue.exists) tagManagerQueue.push({ event: 'optimize.activate' })
  }

  function follow(goBack: () => void): void {
    if (isReturning) {
      isReturning = false
    } else if (unsaved.mayLeaveNow(currentHash())) {
      accept(currentHash())
    } else {
      isReturning = true
      goBack()
    }
  }

  function followHistory(): void {
    const followStep = () => follow(() => history.go(dirtyStep - stepNr))
    const numberStep = (state: unknown) => {
      stepNr = recordedStep(state) ?? stepNr + 1
      if (recordedStep(state) === undefined) history.replaceState({ stepNr }, '')
      trail[stepNr] = currentHash()
    }
    let arrived: PopStateEvent | undefined
    window.addEventListener('popstate', (moved) => {
      arrived = moved
      // Between two entries of the same hash no "hashchange" follows.
      if (currentHash() === route.hash) stepNr = recordedStep(moved.state) ?? stepNr
    })
    window.addEventListener('hashchange', () => {
      numberStep(arrived?.state)
      arrived = undefined
      followStep()
    })
    numberStep(history.state)
    accept(currentHash())
  }

  /** Old web views without the event: the page does not start there, only its views are counted. */
  function pollHash(): void {
    let seen = location.hash
    setInterval(() => {
      if (location.hash === seen) return
      seen = location.hash
      accept(currentHash())
    }, POLL_EVERY)
  }

  const isSupported = 'onhashchange' in window

  return Object.assign(route, {
    isSupported,
    setDirty,
    setDirtyRegExp,
    /** Starts to follow the address; call it once. */
    start(): void {
      if (!isSupported) pollHash()
      else if ('onpopstate' in window) followHistory()
      else globalThis.addEventListener('hashchange', () => follow(() => history.back()))
    },
    setCallback(installed: RouteCallback): void {
      callback = installed
    },
    /** Shows the screen of the current hash. */
    initialize(): void {
      if (callback) accept(currentHash())
    },
    /** Goes to a hash, with or without "#", unless unsaved changes hold the couple back. */
    gotoHash(hash: string, blockNativeTransition = false): true {
      if (blockNativeTransition) route.blockNativeTransition = true
      const target = hash.startsWith('#') ? hash : `#${hash}`
      if (target !== location.hash) void goTo(target)
      return true
    },
    /**
     * The same from a hash that is done with or only passed through: the way back leads past it. Where the couple came
     * from that hash, over steps beneath it, it goes back there. `onLeave` runs unless unsaved changes hold it back.
     */
    replaceHash: (hash: string, onLeave?: () => void) => void replaceWith(hash, onLeave),
  })

  /** How far back a hash lies when nothing but its own area, such as "edit/photos", was open since; otherwise 0. */
  function stepsBackTo(hash: string): number {
    const area = hash.split('/').slice(0, 2).join('/')
    const before = trail.slice(0, stepNr)
    const found = before.lastIndexOf(hash)
    const isNear = found >= 0 && before.slice(found).every((passed) => passed?.startsWith(area))
    return isNear ? stepNr - found : 0
  }

  async function replaceWith(hash: string, onLeave?: () => void): Promise<void> {
    const passed = currentHash()
    if (hash === passed || !(await unsaved.mayLeave(hash)) || passed !== currentHash()) return
    onLeave?.()
    const steps = stepsBackTo(hash)
    if (steps) return history.go(-steps)
    route.hash = route.oldHash.join('/')
    trail[stepNr] = hash
    history.replaceState(history.state, '', new URL(`#${hash}`, location.href))
    accept(hash)
  }

  async function goTo(target: string): Promise<void> {
    if (await unsaved.mayLeave(target.slice(1))) location.hash = target
  }
}

export const router = createRouter()
