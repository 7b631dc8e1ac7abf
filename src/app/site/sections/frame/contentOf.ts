import type { SectionContent, SiteModule, SiteModuleKey } from '@/shell/records/site'
import { isEditor } from '../../shared/coupleOnly'

/** The content of a section: the draft for the couple, the published version for guests. Either can be missing. */
export const contentOf = <Key extends SiteModuleKey>(module: SiteModule<Key>) =>
  ((isEditor() ? module.draft_module_data : module.module_data) ?? {}) as SectionContent<Key>
