import { shallowReactive, toRefs } from 'vue'
import { listOf, type Check } from '@/shell/guards/shape'
import { ownRecord, useResource } from './useResource'

/**
 * State and loading for a store with a single list, which has the same name in the store and in the response. `place`
 * is `catalogue` for a list that is the same for every couple.
 */
export function useListResource<Name extends string, Entry>(
  name: Name,
  isEntry: Check<Entry>,
  place: typeof ownRecord = ownRecord,
) {
  const state = shallowReactive({ [name]: [] as Entry[] } as Record<Name, Entry[]>)
  // TypeScript cannot look up the type of a field whose name is generic.
  const expect = listOf(isEntry) as Check<never>
  return { ...toRefs(state), ...useResource(name, state, { path: place(name), expect }) }
}
