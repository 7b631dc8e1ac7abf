import { addItem, giftCard, isAnyAmount, libraryPicture, type Registry } from '../records/registry'
import { promotedBrands, sampleItems } from '../records/catalogues/suggestions'
import type { ServiceApp } from '../app'
import { requireOwnPage } from '../session'
import { catalogue, fieldsOf, ownRecord, refuse } from './answers'

const sceneOf = (path: string | null) => path?.split('/').pop()?.replace('.jpg', '') ?? ''

function addSample(registry: Registry, id: number): boolean {
  const sample = sampleItems.find((one) => one.id === id)
  if (!sample) return false
  if (sample.type !== 'EXPERIENCE') {
    addItem(registry, giftCard(sample.name, { id: sample.product_id, brand_group: sample.sku }))
  } else {
    const picture = sample.image_uri ? libraryPicture(sceneOf(sample.image_uri)) : {}
    addItem(registry, { name: sample.name, price: 75, numRequested: 2, ...picture })
  }
  return true
}

function addBrand(registry: Registry, group: unknown): boolean {
  const promoted = promotedBrands('').find(({ brand }) => brand.brand_group === group)
  if (!promoted) return false
  addItem(registry, giftCard(promoted.brand.displayname ?? '', { id: promoted.gcbrand_id, brand_group: promoted.brand.brand_group })) // prettier-ignore
  return true
}

function keepItems(registry: Registry, isKept: (item: Registry['items'][number]) => boolean): void {
  registry.items = registry.items.filter(isKept)
}

type Fields = Record<string, unknown>

/** Changes of the gift list by suggestions. They return whether the suggestion is known. */
const changes: Record<string, (registry: Registry, fields: Fields) => boolean> = {
  'store-by-sample-item-id': (registry, fields) => addSample(registry, Number(fields.sample_item_id)),
  'delete-by-sample-item-id'(registry, fields) {
    const sample = sampleItems.find(({ id }) => id === Number(fields.sample_item_id))
    keepItems(registry, (item) =>
      sample?.type === 'EXPERIENCE'
        ? item.name !== sample.name
        : !item.product || item.product.id !== sample?.product_id,
    )
    return sample !== undefined
  },
  'store-by-sku-group': (registry, { sku_group }) => addBrand(registry, sku_group),
  'delete-by-sku-group'(registry, { sku_group }) {
    keepItems(registry, ({ product }) => !product || (product.brand_group ?? product.sku_group) !== sku_group)
    return typeof sku_group === 'string'
  },
}

export function registryRoutes(app: ServiceApp): void {
  ownRecord(app, 'items', ({ registry: { items, type, xtype, hasAddedItems, item_sections } }) => ({
    items,
    type,
    xtype,
    hasAddedItems,
    item_sections,
  }))
  ownRecord(app, 'paid_items', () => ({ paid_items: [] }))
  catalogue(app, 'sample_items', () => ({ sample_items: sampleItems }))

  app.get('/api/register-for-more-gifts', (context) =>
    context.json(promotedBrands(new URL(context.req.url).origin)),
  )

  for (const [path, change] of Object.entries(changes)) {
    app.post(`/users/resources/items/${path}`, async (context) => {
      const { registry } = context.var.couple
      if (!change(registry, await fieldsOf(context)))
        return refuse(context, { item: ['This item is not offered any more.'] })
      registry.hasAddedItems = true
      return context.json({ data: {} })
    })
  }

  app.get('/users/registry/start-with-default-registry-items', requireOwnPage, (context) => {
    context.var.couple.registry.hasAddedItems = true
    return context.json({ data: {} })
  })
  app.get('/users/registry/delete-all-registry-items', requireOwnPage, (context) => {
    keepItems(context.var.couple.registry, isAnyAmount)
    return context.json({ data: {} })
  })
}
