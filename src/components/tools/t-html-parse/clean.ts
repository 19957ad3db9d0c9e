import DOMPurify from 'dompurify'

/** Beyond scripts, frames and event attributes: what would restyle the app or ask the member for something. */
const forbidden = ['style', 'form', 'input', 'button', 'select', 'option', 'optgroup', 'textarea', 'fieldset', 'dialog']

export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(html, { USE_PROFILES: { html: true }, FORBID_TAGS: forbidden })
