import { RefusedError } from '@/shell/failures'
import { expectShape, isText } from '@/shell/guards/shape'
import { isNoWebPage } from '@/shell/http'
import type { EmailKind } from '@/shell/records/classicSetup'
import { classicApiClient, formClient } from '../shell/requests/clients'
import { getString } from '../shell/texts'

const TIPS_SAVED = 'Result = '

export async function saveEmailKind(kind: EmailKind, isOn: boolean): Promise<void> {
  const body = { field: kind, value: Number(isOn) }
  const { data } = await classicApiClient.post<unknown>('/users/emails/preferences', body)
  expectShape(data, isNoWebPage, 'a saved preference')
}

/** Gives whether the couple gets the tips now. */
export async function saveEmailTips(isOn: boolean): Promise<boolean> {
  const { data } = await formClient.post<unknown>('/SendInfo/unsubscribe?j=1', { unsubscribe: Number(isOn) })
  if (!isText(data) || !data.startsWith(TIPS_SAVED)) throw new RefusedError(data)
  return data.endsWith('1')
}

export async function sendClosing(fields: { select_reason: string; txt_deactivate: string }): Promise<void> {
  const { data } = await formClient.post<unknown>('/users/close-account', fields)
  if (data !== 'success') throw new RefusedError(data || getString('lbl_close_acct_error'))
}
