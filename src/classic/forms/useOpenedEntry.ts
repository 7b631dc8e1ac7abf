import { computed, shallowRef, watch } from 'vue'

/**
 * The entry of a list that a screen has opened by its id, in its newest version. Once it is deleted, its last version
 * stays until another id is opened, so that the screen can say what has happened.
 */
export function useOpenedEntry<Entry>(id: () => string, find: (id: string) => Entry | undefined) {
  const opened = shallowRef<{ id: string; entry?: Entry }>()
  watch(
    () => ({ id: id(), entry: find(id()) }),
    (now) => {
      if (now.entry || now.id !== opened.value?.id) opened.value = now
    },
    { immediate: true, flush: 'sync' },
  )
  return computed(() => opened.value?.entry)
}
