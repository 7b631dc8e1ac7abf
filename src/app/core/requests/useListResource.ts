import { shallowReactive, toRefs } from 'vue'
import { ownRecord, useResource } from './useResource'

/** All that a module needs which holds one list, under the same name in the store and in the reply. */
export function useListResource<Name extends string, Entry extends object>(
  name: Name,
  start: Entry[],
  path = ownRecord(name),
) {
  const state = shallowReactive({ [name]: start } as Record<Name, Entry[]>)
  const { _ts, load } = useResource(name, state, { path })
  return { ...toRefs(state), _ts, load }
}
