import { readAs, type Check } from '@/shell/guards/shape'
import type { SiteModule, SiteModuleKey } from '@/shell/records/site'
import { siteContents, type SiteContents } from '@/shell/records/siteContents'
import { isEditor } from '../../shared/coupleOnly'

/** The content of a section, to be shown: the draft for the couple, the published version for guests. */
export function contentOf<Key extends SiteModuleKey>(module: SiteModule<Key>): SiteContents[Key] {
  const stored = isEditor() ? module.draft_module_data : module.module_data
  const check = siteContents[module.module_key] as unknown as Check<SiteContents[Key]>
  // With one known field, even an empty content can be read.
  return readAs({ name: '', ...stored }, check, 'a content')
}
