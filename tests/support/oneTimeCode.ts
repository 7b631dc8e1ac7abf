import { fireEvent, screen } from '@testing-library/vue'

/** Waits for the code field and pastes `code`. All codes are accepted except 000000. */
export async function pasteCode(code = '123456'): Promise<void> {
  await fireEvent.update(await screen.findByLabelText('Digit 1'), code)
}

/** Types the code digit by digit. */
export async function typeCode(code: string): Promise<void> {
  for (const [index, digit] of [...code].entries()) {
    await fireEvent.update(await screen.findByLabelText(`Digit ${index + 1}`), digit)
  }
}
