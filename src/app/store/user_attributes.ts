import { defineStore } from 'pinia'
import { computed } from 'vue'
import type { UserAttribute } from '@/shell/records/couple'
import { useListResource } from '../requests/useListResource'
import { useUserStore } from './user'

export const useUserAttributesStore = defineStore('user_attributes', () => {
  const module = useListResource('user_attributes', [] as UserAttribute[])
  const user = useUserStore()
  const hasAttribute = (key: string) =>
    module.user_attributes.value.some(({ attribute_key }) => attribute_key === key)

  return {
    ...module,
    userAttribute: module.user_attributes,
    hasAttribute: computed(() => hasAttribute),
    hasSharedActivity: computed(() => hasAttribute('HAS_SHARED_ACTIVITY')),
    hasFinishedChecklist: computed(() => hasAttribute('HAS_FINISHED_CHECKLIST')),
    hiddenFromSearchEngines: computed(() => Boolean(Number(user.hide))),
  }
})
