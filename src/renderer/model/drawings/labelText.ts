const BLOCKS = 'br, div, p, li, tr, td, th, h1, h2, h3, h4, h5, h6, hr'

/**
 * What a person reads on a shape. Labels come from outside, so markup is read in a document of its own,
 * which loads nothing and runs nothing.
 */
export function labelText(label: string | undefined, html: boolean): string {
  if (!label || !html) return label ?? ''

  const { body } = new DOMParser().parseFromString(`<!doctype html><body>${label}`, 'text/html')
  // Without markup the text stands as it was written, blanks included: it may be an element's name.
  if (body.childElementCount === 0) return body.textContent ?? ''

  for (const unread of body.querySelectorAll('script, style')) unread.remove()
  for (const block of body.querySelectorAll(BLOCKS)) {
    block.before(' ')
    block.after(' ')
  }
  return (body.textContent ?? '').replace(/\s+/g, ' ').trim()
}
