import DOMPurify from 'dompurify'

/** Beyond scripts, frames and event attributes: what would restyle the app or ask the member for something. */
const forbidden = ['style', 'form', 'input', 'button', 'select', 'option', 'optgroup', 'textarea', 'fieldset', 'dialog']

// Without a text a screen reader would read out the picture's address.
DOMPurify.addHook('afterSanitizeAttributes', element => {
  if (element.localName === 'img' && !element.hasAttribute('alt')) element.setAttribute('alt', '')
})

export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(html, { USE_PROFILES: { html: true }, FORBID_TAGS: forbidden })
