import { pageFonts } from '../../design/pageFonts'
import type { ServiceApp } from '../../app'

const film = `<!doctype html>
<html lang="en">
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>Wedding Websites</title>
  <link rel="icon" href="/images/logo/mark.svg" />
  <style>
    ${pageFonts}
    body { margin: 0; overflow: hidden; background: #1d5c7e; font: 17px/1.6 Figtree, system-ui, sans-serif }
    figure { position: absolute; inset: 0; display: grid; place-content: end center; margin: 0; padding: 1.5rem;
      color: #fff; font-size: 1.25rem; text-shadow: 0 1px 8px #1d5c7e; background: center / cover;
      box-shadow: inset 0 -9rem 5rem -3rem #123a50;
      animation: turn 15s infinite both }
    figure:nth-of-type(2) { animation-delay: 5s }
    figure:nth-of-type(3) { animation-delay: 10s }
    @keyframes turn { 0%, 100% { opacity: 0 } 5%, 33% { opacity: 1 } 40% { opacity: 0 } }
  </style>
  <figure style="background-image: url('/_assets/images/film/coast-1.jpg')">Choose a design</figure>
  <figure style="background-image: url('/_assets/images/film/table-2.jpg')">Add all the details</figure>
  <figure style="background-image: url('/_assets/images/film/mountains-3.jpg')">Share it with your guests</figure>
</html>`

export function filmRoutes(app: ServiceApp): void {
  app.get('/wedding-websites/film', (context) => context.html(film))
}
