/*
 * Fetches the gift cards that the couple can get from the server and reduces the checked reply to
 * a list of brand names.
 */
import { readAs, isCode, listOf, shape } from '@/shell/guards/shape'
import { pageClient } from '@/shell/http'
import { sessionHeader } from '@/shell/session/sessionHeader'
import { SignupDataStore } from '../../signupData'
import { serverUrl, startData } from '../../startData'

interface Reply {
  data: { products: { product_name: string }[] }
}

const hasProducts = shape<Reply>({ data: shape({ products: listOf(shape({ product_name: isCode })) }) })

/** The names of the available gift cards, without duplicates. */
export async function fetchBrandNames(): Promise<string[]> {
  // Right after the sign-up the session may have no user id yet, so the new account's id is used
  // instead.
  const user = startData().user_id ?? SignupDataStore.get('user')?.id
  const url = serverUrl(`/users/resources/users/${String(user)}/products`)
  const { data: reply } = await pageClient.get<unknown>(url, { headers: sessionHeader() })
  const { products } = readAs(reply, hasProducts, 'a list of gift cards').data
  // A Set keeps the order of first appearance, so removing duplicates does not reorder the brands.
  return [...new Set(products.map(({ product_name }) => product_name))]
}
