import type { WeddingDetailReply } from '@/shell/records/detail'
import type { SiteModule, SiteModuleKey, SiteRecord } from '@/shell/records/site'
import type { User } from '@/shell/records/user'
import type { Couple } from './couple'
import { countryOf, namesOf } from './facts'
import { coverSlides, photoOf } from './photos'
import type { UserRecord } from './user'

export function userReply(couple: Couple): Omit<User, keyof UserRecord> & UserRecord {
  const { user, account, settings } = couple
  const [first] = settings.registrants
  return {
    ...user,
    id: account.id,
    first_name: first?.fname ?? null,
    last_name: first?.lname ?? null,
    ...settings.legalName,
    name: namesOf(couple),
    username: account.email,
    email: account.email,
    locale: countryOf(couple) === 'GB' ? 'en_GB' : 'en_US',
  }
}

export const detailReply = ({ detail, user, website }: Couple): WeddingDetailReply => ({
  ...detail,
  path: user.path,
  published: user.published,
  registry_type: website.site.registry_type,
})

export const siteReply = ({ website, detail }: Couple): SiteRecord => ({
  ...website.site,
  event_date: detail.date,
  password_protected: website.password !== null,
})

type DraftedFact = 'date' | 'destination' | 'description' | 'aboutcouple'

/** Fields of sections that are stored in the wedding details, with their names there. */
const sectionFacts: Partial<Record<SiteModuleKey, Record<string, DraftedFact>>> = {
  GREETING: { greeting_message: 'aboutcouple' },
  WEDDING_DATE: { date: 'date' },
  HONEYMOON: { destination: 'destination', honeymoon_description: 'description' },
}

const factsOf = ({ module_key }: SiteModule) => Object.entries(sectionFacts[module_key] ?? {})

export function sectionReply(couple: Couple, section: SiteModule): SiteModule {
  const content = (own: object | null, prefix: '' | 'draft_') => ({
    // The default title of the cover is the couple's names.
    ...(section.module_key === 'COVER' && { message: namesOf(couple), ...coverSlides(couple) }),
    ...own,
    name: section.name,
    ...Object.fromEntries(
      factsOf(section).map(([field, fact]) => [field, couple.detail[`${prefix}${fact}`]]),
    ),
  })
  return {
    ...section,
    module_data: content(section.module_data, ''),
    draft_module_data: content(section.draft_module_data, 'draft_'),
  }
}

export const sectionsReply = (couple: Couple) =>
  couple.website.modules.map((section) => sectionReply(couple, section))

/** Changes the draft of a section. Fields that belong to the wedding details are stored there. */
export function changeSectionDraft(couple: Couple, section: SiteModule, fields: object): void {
  const { detail } = couple
  const draft: Record<string, unknown> = { ...section.draft_module_data, ...fields }
  for (const [field, fact] of factsOf(section)) {
    const value = draft[field]
    if (value !== undefined) detail[`draft_${fact}`] = typeof value === 'string' && value ? value : null
    delete draft[field]
  }
  delete draft.name
  if (section.module_key === 'COVER') {
    const { slideshow_ids: slides } = draft
    if (Array.isArray(slides)) couple.images = slides.flatMap((id) => photoOf(couple, id) ?? [])
    if (draft.message === namesOf(couple)) delete draft.message
    delete draft.slideshow_ids
    delete draft.slideshow_urls
  }
  section.draft_module_data = draft
  section.updated_at = new Date().toISOString()
}
