import { raw } from 'hono/html'

/**
 * Sends the order with `fetch`, so that the typed text is kept if the connection fails. Another attempt has the same
 * `send_key`. Without scripts, the form is submitted normally.
 */
export const orderScript = raw(`<script>
  (() => {
    const PATIENCE = 30000
    const KEPT = ['name', 'email', 'message']
    const drafts = (use) => { try { return use(sessionStorage) } catch { return undefined } }
    const fields = () => KEPT.map((name) => document.getElementById(name)).filter(Boolean)
    const restore = () => fields().forEach((field) => {
      field.value ||= drafts((store) => store.getItem('gift-' + field.name)) ?? ''
    })

    async function send(form) {
      const button = form.querySelector('button')
      if (button.disabled) return
      const label = button.textContent
      const notice = form.querySelector('.notice')
      button.disabled = true
      button.textContent = 'Giving…'
      const patience = new AbortController()
      const timer = setTimeout(() => patience.abort(), PATIENCE)
      try {
        const body = new URLSearchParams(new FormData(form))
        const reply = await fetch(location.href, { method: 'POST', body, signal: patience.signal })
        const next = new DOMParser().parseFromString(await reply.text(), 'text/html')
        if (reply.status >= 500 || !next.querySelector('main')) throw new Error('No answer')
        show(next)
      } catch {
        notice.textContent =
          'We could not confirm your gift. Please check your connection and try again: it is only given once.'
        notice.scrollIntoView({ block: 'center' })
        button.disabled = false
        button.textContent = label
      } finally {
        clearTimeout(timer)
      }
    }

    function show(next) {
      document.title = next.title
      document.querySelector('main').replaceWith(next.querySelector('main'))
      scrollTo(0, 0)
      if (!document.querySelector('form')) {
        drafts(() => localStorage.setItem('giftAdded', 'true'))
        drafts((store) => store.removeItem('gift-message'))
      }
      const heading = document.querySelector('h1')
      heading.tabIndex = -1
      const first = document.querySelector('[aria-invalid]') ?? heading
      first.focus()
    }

    document.addEventListener('input', ({ target }) => {
      // Removes an error message when its field is changed.
      document.getElementById(target.name + '-wrong')?.remove()
      document.getElementsByName(target.name).forEach((field) => field.removeAttribute('aria-invalid'))
      if (KEPT.includes(target.name)) drafts((store) => store.setItem('gift-' + target.name, target.value))
    })
    document.addEventListener('submit', (event) => {
      event.preventDefault()
      send(event.target)
    })
    // After Back, browsers can show an old form, so the page is reloaded.
    addEventListener('pageshow', ({ persisted }) => persisted && location.replace(location.href))
    restore()
  })()
</script>`)
