import type { BankDetails } from '@/shell/records/payments'

export interface PayoutData extends BankDetails {
  confirm_account_number: string
}

type Rule = [pattern: RegExp, otherwise: string]

const standard: Record<keyof BankDetails, Rule> = {
  routing_number: [/^\d{9}$/, 'Enter the 9 digits of your routing number.'],
  account_number: [/^\d{3,17}$/, 'Enter 3 to 17 digits, without spaces.'],
}
const british: typeof standard = {
  routing_number: [/^\d{6}$/, 'Enter the 6 digits of your sort code.'],
  account_number: [/^GB\d{2}[A-Z]{4}\d{14}$/, 'Enter your IBAN in capitals, without spaces.'],
}
const rules: Record<string, typeof standard> = {
  UK: british,
  GB: british,
  CA: { ...standard, routing_number: [/^\d{5}-?\d{3,4}$/, 'Enter your transit and institution numbers.'] },
}

/** Returns an error message or `false` for each field. */
export function checkBankNumbers(
  typed: PayoutData,
  countryCode: string,
): Record<keyof PayoutData, string | false> {
  const { routing_number, account_number } = rules[countryCode] ?? standard
  const fault = (text: string, [pattern, otherwise]: Rule) => !pattern.test(text) && otherwise
  const again = typed.confirm_account_number
  return {
    routing_number: fault(typed.routing_number, routing_number),
    account_number: fault(typed.account_number, account_number),
    confirm_account_number: again
      ? again !== typed.account_number && 'The account numbers do not match.'
      : 'Enter your account number once more.',
  }
}
