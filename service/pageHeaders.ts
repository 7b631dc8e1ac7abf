/** The phone app's dashboard shows the couple's website in a frame. These are the origins of its shells. */
export const PHONE_SHELLS = "'self' https://localhost app://localhost"

/**
 * The security headers of the app's pages on the web site. docs/deploying.md has them, too, with what outside services
 * add to them.
 */
export const pageHeaders = (nonce: string, framedBy = "'self'") => ({
  'Content-Security-Policy': [
    "default-src 'self'",
    `script-src 'self' 'nonce-${nonce}'`,
    "style-src 'self' 'unsafe-inline'",
    "img-src 'self' data: blob: https:",
    "object-src 'none'",
    "base-uri 'self'",
    "form-action 'self'",
    `frame-ancestors ${framedBy}`,
  ].join('; '),
  'X-Content-Type-Options': 'nosniff',
  'Referrer-Policy': 'strict-origin-when-cross-origin',
})
