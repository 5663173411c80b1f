/** A picture shows how things are once they have moved. */
const STILL = '*,::before,::after{animation:none!important;transition:none!important}'
/** What the page stands in is there for the rules alone, and draws nothing. */
const AROUND = '[data-around]::before,[data-around]::after{content:none!important}'

/**
 * The style rules of the page, as XML for a document of its own. That has another size, so what they ask of the window
 * is answered here. They are read as they were written, because the browser loses part of what it tells of a rule.
 */
export async function pageStyles(classes: ReadonlySet<string>): Promise<string> {
  const sheets = [...document.styleSheets, ...document.adoptedStyleSheets]
  const texts = await Promise.all(sheets.map((sheet) => writtenIn(sheet).catch(() => '')))
  return [...texts, STILL, AROUND]
    .join('\n')
    .replaceAll(/@font-face\s*\{[^}]*\}/g, '')
    .replaceAll(
      /@media([^{]+)\{/g,
      (_, asked: string) => `@media ${matchMedia(asked).matches ? '' : 'not '}all{`,
    )
    .replaceAll(
      /(?<=[\s(:,*/])(-?[\d.]+)v([hw])\b/g,
      (_, share: string, way: string) =>
        `${(Number(share) / 100) * (way === 'h' ? innerHeight : innerWidth)}px`,
    )
    .replaceAll(/([^{};]*)\{[^{}]*\}/g, (rule, selector: string) => (mayMatch(selector, classes) ? rule : ''))
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
}

/** Most rules are for other pages, and the browser would read them again for each area of a picture. */
function mayMatch(selector: string, classes: ReadonlySet<string>): boolean {
  if (selector.includes(':not(')) return true
  return selector.split(',').some((each) => {
    const names = each.match(/\.[\w-]+/g)
    return !names || names.some((name) => classes.has(name.slice(1)))
  })
}

async function writtenIn(sheet: CSSStyleSheet): Promise<string> {
  // Those of an extension of the browser cannot be read, which throws here, and are no part of the page.
  const { cssRules, href, ownerNode } = sheet
  const answer = href === null ? undefined : await fetch(href).catch(() => undefined)
  const written = answer?.ok ? await answer.text() : ownerNode?.textContent
  return written || Array.from(cssRules, ({ cssText }) => cssText).join('\n')
}
