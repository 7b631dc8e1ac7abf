import type { FormErrors } from '@/shell/forms/useForm'
import type { ClassicPayments } from '@/shell/records/classicPayments'
import { isWebAddress } from '@/shell/webAddress'
import { inUserData } from '../../shell/requests/changes'
import { urlRegexp } from '../../shell/tools/checks'
import { changePayments } from './paymentRequests'

/** A payment option with instructions written by the couple. */
export interface CustomOption {
  used: boolean
  name: string
  link: string
  instructions: string
}

const MOST_CHARACTERS = 1000

export const storedOption = ({ custom: { used, details } }: ClassicPayments): CustomOption => ({
  used: Boolean(used),
  name: details.title,
  link: details.link,
  instructions: details.details,
})

export const withScheme = (link: string) => (!link || isWebAddress(link) ? link : `http://${link}`)

/** If the option is off, changes of its texts do not count. */
export function differs(typed: CustomOption, payments: ClassicPayments): boolean {
  const stored = storedOption(payments)
  if (!typed.used || !stored.used) return typed.used !== stored.used
  return (
    typed.name.trim() !== stored.name.trim() ||
    withScheme(typed.link.trim()) !== withScheme(stored.link.trim()) ||
    typed.instructions.trim() !== stored.instructions.trim()
  )
}

export function checkCustomOption({
  used,
  name,
  link,
  instructions,
}: CustomOption): FormErrors<CustomOption> {
  if (!used) return {}
  return {
    name: name === '',
    link: link !== '' && !urlRegexp.test(link),
    instructions: instructions === '' || instructions.length > MOST_CHARACTERS,
  }
}

export const saveOption = (option: CustomOption): Promise<void> =>
  changePayments(
    '/SendInfo/payments_custom?j=1',
    {
      expectResponse: true,
      chk_payments_custom: Number(option.used),
      ...(option.used && {
        payments_custom_link: withScheme(option.link),
        payments_custom_name: option.name,
        payments_custom_instructions: option.instructions,
      }),
    },
    { ifLost: inUserData(({ payments }) => !differs(option, payments)) },
  )
