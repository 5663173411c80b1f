/** A picture shows how things are once they have moved. */
const STILL = '*,::before,::after{animation:none!important;transition:none!important}'

/**
 * The style rules of the page as XML for a document of its own, whose size is another. They are read as they were written,
 * because the browser loses part of what it tells of a rule.
 */
export async function pageStyles(): Promise<string> {
  const sheets = [...document.styleSheets, ...document.adoptedStyleSheets]
  const texts = await Promise.all(sheets.map((sheet) => writtenIn(sheet).catch(() => '')))
  return [...texts, STILL]
    .join('\n')
    .replaceAll(/@font-face\s*\{[^}]*\}/g, '')
    .replaceAll(
      /@media([^{]+)\{/g,
      (_, asked: string) => `@media ${matchMedia(asked).matches ? '' : 'not '}all{`,
    )
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
}

async function writtenIn(sheet: CSSStyleSheet): Promise<string> {
  // Those of an extension of the browser cannot be read, which throws here, and are no part of the page.
  const told = Array.from(sheet.cssRules, ({ cssText }) => cssText).join('\n')
  if (sheet.href === null) return sheet.ownerNode?.textContent || told
  const answer = await fetch(sheet.href).catch(() => undefined)
  return answer?.ok ? answer.text() : told
}
