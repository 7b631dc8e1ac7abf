/**
 * The Android shell keeps its pages clear of the phone's bars, but still reports the height of these bars to the
 * styles. The pages would leave the space twice.
 */
if (location.origin === 'https://localhost') {
  for (const edge of ['top', 'bottom']) document.documentElement.style.setProperty(`--wv-${edge}`, '0px')
}
