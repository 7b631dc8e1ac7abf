import { UnconfirmedError } from '@/shell/failures'

/** Reloads the screen's data after a change with an unknown outcome, because it may be outdated. */
export async function reloadIfUnconfirmed<Reply>(
  change: Promise<Reply>,
  reload: () => unknown,
): Promise<Reply> {
  try {
    return await change
  } catch (error) {
    if (error instanceof UnconfirmedError) void reload()
    throw error
  }
}
