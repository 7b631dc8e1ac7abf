import { render, screen, waitFor } from '@testing-library/vue'
import { createMemoryHistory } from 'vue-router'
import { expect } from 'vitest'
import type { Component } from 'vue'
import type { Couple } from '@service/records/couple'
import type { CoupleKind } from '@service/records/profile'
import { createRegistryRouter } from '@/app/frame/router/router'
import { signIn } from './signIn'

interface Setting {
  couple?: CoupleKind
  /** Changes the couple's record on the mock server. */
  change?: (couple: Couple) => void
  answer?: Parameters<typeof signIn>[0]
  props?: object
}

/** Knows all routes but does not navigate, because a screen would still be loading when the test ends. */
function standingRouter() {
  const router = createRegistryRouter(createMemoryHistory())
  router.beforeEach(() => false)
  return router
}

/** Renders a tile of the registry app and waits until it has loaded. */
export async function showTile(tile: Component, { couple, change, answer, props }: Setting = {}) {
  const { service, requests, connection } = signIn(answer, couple)
  change?.(service.couple)
  const router = standingRouter()
  const view = render(tile, { props, global: { plugins: [router] } })
  await waitFor(() => expect(screen.queryByRole('status', { name: 'Loading' })).toBeNull())
  const sent = (path: string) => requests.filter((request) => request.path.includes(path)).length
  return { ...view, router, service, requests, connection, sent }
}
