const LONGEST_TAP = 250

/** A new message moves the controls below it. Wait until the tap that left the field has reached its target. */
export const tapHasLanded = () => new Promise<void>((resolve) => setTimeout(resolve, LONGEST_TAP))
