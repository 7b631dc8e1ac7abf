import { isNumber, isText, shape } from '@/shell/guards/shape'
import type { DesignCategory } from '@/shell/records/website'

export const isDesignCategory = shape<DesignCategory>({ id: isNumber, name: isText })
