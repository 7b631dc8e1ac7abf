import type { SectionContent, SiteModule, SiteModuleKey } from '@/shell/records/site'
import { isEditor } from '../../shared/coupleOnly'

/** What a section shows: the couple its draft, guests what is published. Either may be missing. */
export const contentOf = <Key extends SiteModuleKey>(module: SiteModule<Key>) =>
  ((isEditor() ? module.draft_module_data : module.module_data) ?? {}) as SectionContent<Key>
