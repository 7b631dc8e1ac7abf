import { statusOf } from '@/shell/failures'

/** Loads a list that not every server has. Returns false if it does not exist, and throws if it cannot be loaded now. */
export async function loadIfThere(load: () => Promise<unknown>): Promise<boolean> {
  try {
    await load()
    return true
  } catch (error) {
    if (statusOf(error) === 404) return false
    throw error
  }
}
