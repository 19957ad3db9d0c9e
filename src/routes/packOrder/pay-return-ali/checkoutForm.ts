/**
 * The form that leads to an outside checkout, made anew from the text of one. Nothing else of that text gets into the
 * page, and it can lead to web addresses only.
 */
export function checkoutForm(text = ''): HTMLFormElement | undefined {
  const given = new DOMParser().parseFromString(text, 'text/html').querySelector('form')
  const action = given?.getAttribute('action')?.trim() ?? ''
  if (!given || !/^https?:\/\//i.test(action)) return undefined

  const form = document.createElement('form')
  form.action = action
  form.method = given.method
  form.target = '_self'
  form.hidden = true
  for (const { name, value } of given.querySelectorAll<HTMLInputElement>('input[name], textarea[name]')) {
    const field = document.createElement('input')
    field.type = 'hidden'
    field.name = name
    field.value = value
    form.append(field)
  }
  return form
}
