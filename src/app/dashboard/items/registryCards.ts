import type { RegistryItem } from '@/shell/records/items'

/** A registry item, or a card for adding one. */
export type RegistryCard =
  | { card_type: 'item'; item: RegistryItem }
  | { card_type: 'add-item-card' }
  | { card_type: 'create-item-gift' }

const addCard: RegistryCard = { card_type: 'add-item-card' }
const createCard: RegistryCard = { card_type: 'create-item-gift' }

/** Fills the first page with cards for adding an item, or inserts one after the first four items. */
export function registryCards(items: RegistryItem[], pageSize: number): RegistryCard[] {
  const cards = items.map((item): RegistryCard => ({ card_type: 'item', item }))
  if (items.length >= pageSize) return [...cards.slice(0, 4), addCard, ...cards.slice(4)]
  const invitations = Array.from({ length: pageSize - items.length - 1 }, () => addCard)
  return [...cards, ...invitations, invitations.length > 0 ? createCard : addCard]
}

export function inPages<Card>(cards: Card[], pageSize: number): Card[][] {
  const count = Math.ceil(cards.length / pageSize)
  return Array.from({ length: count }, (_, page) => cards.slice(page * pageSize, (page + 1) * pageSize))
}
