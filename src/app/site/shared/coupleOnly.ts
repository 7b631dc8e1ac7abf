import { defineAsyncComponent, h, type Component, type FunctionalComponent } from 'vue'
import { reloadPage, reloadPageWhenSafe } from '@/shell/loads/reloadPage'
import { showRoadblock } from '@/shell/roadblock/roadblock'
import { WV } from '@/shell/session/wv'

/** True in the couple's editor, which shows the drafts; false on the guests' website. */
export const isEditor = () => Boolean(WV.preview_status)

/** A part of the website whose script is loaded when it is first rendered. */
export function whenNeeded<Part extends Component>(loader: () => Promise<{ default: Part }>): Part {
  return defineAsyncComponent({
    loader,
    onError(_error, _retry, fail) {
      showRoadblock(() => reloadPage(), {
        retryAlone: () => reloadPageWhenSafe(),
        ...(!isEditor() && { signOut: undefined }),
      })
      fail()
    },
  })
}

/** A part of the website that guests neither see nor download. It accepts props, events and slots, but no `ref`. */
export function coupleOnly<Part extends Component>(loader: () => Promise<{ default: Part }>): Part {
  const part: Component = whenNeeded(loader)
  const gate: FunctionalComponent = (_, { attrs, slots }) => (isEditor() ? h(part, attrs, slots) : null)
  gate.inheritAttrs = false
  return gate as Part
}
