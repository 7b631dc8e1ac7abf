const LONGEST_TAP = 250

/** A message that appears moves what lies below it: let the tap that left the field reach its target first. */
export const tapHasLanded = () => new Promise<void>((resolve) => setTimeout(resolve, LONGEST_TAP))
