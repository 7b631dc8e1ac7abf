import userEvent from '@testing-library/user-event'
import { render, screen } from '@testing-library/vue'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { layoutKey } from '../layoutKey'
import LoadingOverlay from './LoadingOverlay.vue'
import PageHeader from '../PageHeader.vue'
import PageTile from '../PageTile.vue'
import SafeMarkup from '../SafeMarkup.vue'
import ScenePicture from '../ScenePicture.vue'
import ReloadNote from './ReloadNote.vue'
import { useSharedFailure } from './sharedFailure'

test('the overlay shows grey rows while loading, "Reload" after an error, and nothing otherwise', async () => {
  const { rerender, emitted, container } = render(LoadingOverlay, { props: { loading: true } })
  expect(screen.getByRole('status', { name: 'Loading' })).toBeTruthy()

  await rerender({ loadingError: true })
  expect(screen.queryByRole('status')).toBeNull()
  expect(screen.getByText('There was an error loading!')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Reload' }))
  expect(emitted('reload')).toHaveLength(1)

  await rerender({ loading: false, loadingError: false })
  expect(container.textContent).toBe('')
})

test('a page of many tiles shows one message for all that failed, and loads all of them again', async () => {
  const onReload = vi.fn<(tile: number) => void>()
  const Page = defineComponent({
    props: { failed: { type: Array<number>, required: true } },
    setup(props) {
      const { hasFailed, reload } = useSharedFailure()
      const tile = (id: number) =>
        h(PageTile, { loadingError: props.failed.includes(id), onReload: () => onReload(id) })
      return () => [hasFailed.value && h(ReloadNote, { onReload: reload }), [1, 2, 3].map(tile)]
    },
  })
  const { rerender } = render(Page, { props: { failed: [1, 3] } })
  await userEvent.click(await screen.findByRole('button', { name: 'Reload' }))
  expect(onReload.mock.calls).toEqual([[1], [3]])
  expect(screen.getAllByRole('status', { name: 'Loading' })).toHaveLength(2)

  await rerender({ failed: [3] })
  expect(screen.getAllByRole('alert')).toHaveLength(1)
  await rerender({ failed: [] })
  expect(screen.queryByRole('alert')).toBeNull()
})

test.each([
  { showBackButton: false, layoutShows: false, backs: 0, defaults: 0 },
  { showBackButton: true, layoutShows: false, backs: 1, defaults: 0 },
  { showBackButton: false, layoutShows: true, backs: 0, defaults: 1 },
])('the page header goes back: %o', async ({ showBackButton, layoutShows, backs, defaults }) => {
  document.body.classList.add('includes-hello-bar')
  const defaultBack = vi.fn()
  const layout = { defaultBack, pageHeaderShouldShowBackButton: layoutShows }
  const { emitted } = render(PageHeader, {
    props: { showBackButton },
    slots: { default: 'Names' },
    global: { provide: { [layoutKey as symbol]: layout } },
  })
  expect(screen.getByRole('heading', { name: 'Names' })).toBeTruthy()
  expect(document.body.classList.contains('includes-hello-bar')).toBe(false)
  const button = screen.queryByRole('button', { name: 'Back' })
  expect(button !== null).toBe(showBackButton || layoutShows)
  if (button) await userEvent.click(button)
  expect(emitted('back') ?? []).toHaveLength(backs)
  expect(defaultBack).toHaveBeenCalledTimes(defaults)
})

test('a picture that cannot be loaded is replaced by an illustration, until its URL changes', async () => {
  const { rerender } = render(ScenePicture, { props: { src: 'gone.jpg', alt: 'Sailing', scene: 'sailing' } })
  const picture = screen.getByRole<HTMLImageElement>('img', { name: 'Sailing' })
  picture.dispatchEvent(new Event('error'))
  await vi.waitFor(() => expect(picture.getAttribute('src')).toContain('images/scenes/sailing.svg'))
  await rerender({ src: 'new.jpg' })
  expect(picture.getAttribute('src')).toBe('new.jpg')
})

test('a link in markup opens outside the app on a phone, and as any link elsewhere', async () => {
  const open = vi.fn()
  vi.stubGlobal('cordova', { InAppBrowser: { open } })
  render(SafeMarkup, { props: { markup: 'By <a href="https://shop.example/"><b>our partner</b></a>' } })
  const partner = await screen.findByText('our partner')
  const press = () => partner.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
  expect(press()).toBe(false)
  expect(open).toHaveBeenCalledExactlyOnceWith('https://shop.example/', '_system')
  vi.stubGlobal('cordova', undefined)
  expect(press()).toBe(true)
  expect(open).toHaveBeenCalledOnce()
})
