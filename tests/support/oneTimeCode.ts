import { fireEvent, screen } from '@testing-library/vue'

/** Waits for the six boxes and pastes `code` into the first. Every six digits pass but 000000. */
export async function pasteCode(code = '123456'): Promise<void> {
  await fireEvent.update(await screen.findByLabelText('Digit 1'), code)
}

/** The same, digit by digit. */
export async function typeCode(code: string): Promise<void> {
  for (const [index, digit] of [...code].entries()) {
    await fireEvent.update(await screen.findByLabelText(`Digit ${index + 1}`), digit)
  }
}
