/**
 * Builds the structural CSS of the classic page, which takes colours, fonts, radius and pictures
 * from --page-* variables that other classes set. mask uses a picture as a stencil filled with the
 * accent colour, so one picture file suits different palettes. It ends without a semicolon, so a
 * declaration that follows needs one in between. .page_drawing sets its background after the mask
 * because the later declaration wins. Its transparent gradient hides the drawing when
 * --page-drawing is unset; without that fallback the span would cover the whole cover with plain
 * colour. The negative margin of .sheets pulls the first sheet 72px over the cover.
 */
const mask = (image: string, more: string) =>
  `-webkit-mask: ${image} ${more}; mask: ${image} ${more}; background: var(--page-accent)`

/** The layout of the classic page. It must also work in the editor, together with the app's styles. */
export const layout = `
.page_drawing { position: absolute; inset: 0; ${mask('var(--page-drawing, linear-gradient(transparent, transparent))', 'var(--page-drawing-side) / auto 76% repeat-x')}; background: var(--page-drawn); opacity: .92 }

.theme { position: relative; overflow: hidden; background: var(--page-ground); color: var(--page-ink);
  font: 400 1.0625rem/1.6 var(--page-text); text-align: center; overflow-wrap: anywhere; font-synthesis-weight: none }
.theme::before { position: absolute; inset: 0; content: ''; opacity: .13; ${mask('var(--page-pattern)', '0 0 repeat')} }
.theme *, .theme ::before, .theme ::after { box-sizing: border-box }
.theme :is(h1, h2, h3, p, ul, figure) { margin: 0; padding: 0; color: inherit; list-style: none }
.theme :is(h1, h2, h3) { font: 400 1.6em/1.2 var(--page-title); letter-spacing: normal }
.theme a { color: var(--page-accent); text-underline-offset: .2em }
.theme img { display: block; max-width: 100% }
.theme .aside { color: var(--page-muted); font-size: .9em }
.theme .lines { white-space: pre-line }

.theme .cover { position: relative; height: clamp(280px, 40vw, 480px); overflow: hidden; background: var(--page-drawn-on) var(--page-cover, none) center 55% / var(--page-cover-size, cover) repeat-x }
.theme .cover > .own_cover { display: none; width: 100%; height: 100%; object-fit: cover }
.theme.customcover .cover > .own_cover { display: block }
.theme.customcover .cover { background: none }
/* The selected part of the photo, or the full width. */
.theme.customcover:not(.fillcover) .cover { height: auto; padding-bottom: 56px }
.theme.customcover:not(.fillcover) .cover > .own_cover { height: auto; aspect-ratio: 3.63 }

.theme .sheets { position: relative; display: grid; grid-template-columns: minmax(0, 1fr); gap: 20px; width: min(920px, 100% - 28px); margin: -72px auto 0; padding-bottom: 40px }
.theme .sheet { position: relative; padding: clamp(28px, 5vw, 52px) clamp(18px, 5vw, 56px); background: var(--page-card);
  border: 1px solid var(--page-line); border-radius: var(--page-radius); box-shadow: 0 10px 30px -18px rgb(0 0 0 / 35%) }
.theme .sheet > h2 { margin-bottom: 22px; font-size: clamp(28px, 4vw, 36px) }
.theme .sheet > h2::after, .theme .ornament { display: block; width: 120px; height: 16px; margin: 10px auto 0; content: ''; ${mask('var(--page-ornament)', 'center / contain no-repeat')} }
.theme .sheet > p { max-width: 36em; margin-inline: auto }
.theme .sheet > p + p { margin-top: 14px }

.theme #names { font-size: clamp(50px, 5vw, 68px); line-height: 1.15; text-wrap: balance }
.theme #names > span { display: inline-block; max-width: 100% }
.theme #date { position: relative; margin-top: 14px; font-size: 1.1em }
.theme #g > p { font-size: 1.12em }

.theme .photos { display: flex; gap: 12px; margin-inline: calc(-1 * clamp(18px, 5vw, 56px)); padding-inline: clamp(18px, 5vw, 56px); overflow-x: auto; scroll-snap-type: x mandatory; scrollbar-width: none }
.theme .photos::-webkit-scrollbar { display: none }
.theme .photos > img { flex: 0 0 min(100%, 480px); min-width: 0; aspect-ratio: 3 / 2; object-fit: cover; border-radius: min(var(--page-radius), 14px); scroll-snap-align: center }
.theme .photos > img:only-child { margin: auto }
.theme.hideslideshow #slideshow, .theme.nocomments #comments { display: none }

.theme .places { display: grid; grid-template-columns: repeat(auto-fit, minmax(min(100%, 240px), 1fr)); gap: 28px }
.theme .places h3 { margin-bottom: 6px; font-size: 1.35em }

.theme .part { margin: 40px 0 18px; font-size: min(1.5em, 13vw) }
.theme h2 + .part { margin-top: 0 }
.theme .items { display: grid; grid-template-columns: repeat(auto-fill, minmax(min(100%, max(7.75em, 22%)), 1fr)); gap: 26px 16px; text-align: start }
.theme .item { position: relative; display: flex; flex-direction: column; gap: 4px; min-width: 0 }
.theme .item img { width: 100%; aspect-ratio: 4 / 3; margin-bottom: 8px; object-fit: cover; border-radius: min(var(--page-radius), 12px) }
.theme .item h3 { font: 600 1em/1.3 var(--page-text) }
.theme .item .about { display: -webkit-box; overflow: hidden; font-size: .88em; line-height: 1.45; -webkit-box-orient: vertical; -webkit-line-clamp: 3 }
.theme .item .price { margin-top: auto; padding-top: 6px; font-size: .94em }
.theme .give { display: inline-flex; align-items: center; justify-content: center; min-height: 44px; margin-top: 8px; padding: 6px 22px; background: var(--page-accent); border-radius: max(var(--page-radius), 4px); color: var(--page-on-accent); font-weight: 600; text-decoration: none }
.theme .given img { filter: grayscale(.7); opacity: .6 }
.theme.list .items { grid-template-columns: minmax(0, 1fr); gap: 0 }
.theme.list .item { display: grid; grid-template-columns: clamp(92px, 24%, 180px) minmax(0, 1fr); gap: 4px 18px; align-content: start; padding-block: 18px; border-top: 1px solid var(--page-line) }
.theme.list .item:first-child { border-top: 0 }
.theme.list .item img { grid-row: 1 / span 5; margin: 0; aspect-ratio: 1 }
.theme.list .item > :not(img) { grid-column: 2 }
.theme.list .give { justify-self: start }

.theme .comments { display: grid; grid-template-columns: repeat(auto-fit, minmax(min(100%, 230px), 1fr)); gap: 16px }
.theme .comments > li { padding: 18px; background: var(--page-paper-alt); border-radius: min(var(--page-radius), 14px) }
.theme .updates { display: grid; gap: 36px; max-width: 36em; margin-inline: auto }
.theme .updates img { width: 100%; margin-bottom: 14px; border-radius: min(var(--page-radius), 14px) }
.theme .updates strong { font-weight: 600 }
.theme .updates p + p { margin-top: 6px }
.theme .closing { position: relative; padding: 18px 20px 96px }
.theme .closing::after { position: absolute; inset: auto 0 0; height: 72px; content: ''; ${mask('var(--page-frieze)', 'center / auto 100% repeat-x')} }
`
