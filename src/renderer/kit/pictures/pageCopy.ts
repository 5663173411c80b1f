import { inTurns } from './inTurns.ts'

export interface PageCopy {
  /** The page as XML, each element with the class of its look. */
  readonly markup: string
  /** The looks. */
  readonly css: string
}

interface CopyAsked {
  /** Whether a part of the page belongs on its picture. */
  readonly shows: (part: Element) => boolean
  /** Of the page itself, instead of its own. */
  readonly style: Readonly<Record<string, string>>
}

/** What no picture shows; the rest of what any style sheet sets is copied. */
const UNSEEN =
  /^(?:--|animation|break-|cursor|contain|container|content|orphans|pointer-events|resize|scroll|touch-action|transition|user-select|widows|will-change|-webkit-(?:app-region|tap|user))|app-region/
/** Nearly each element has its own; the others are shared by many, and written once for all. */
const OWN = new Set(['width', 'height', 'top', 'right', 'bottom', 'left', 'transform', 'transform-origin'])
const SVG = 'http://www.w3.org/2000/svg'
const PSEUDO = ['::before', '::after']
/** Layouts count in such parts of a pixel. What the page tells is rounded, and a word may need the rest. */
const LAYOUT_UNIT = 1 / 64

/**
 * Copies a page with its looks as they are worked out by now, so that it looks the same where no style sheet and no
 * ancestor reaches it. The window can answer between any two elements.
 */
export async function pageCopy(page: Element, asked: CopyAsked): Promise<PageCopy> {
  const names = namesInUse()
  const parts: string[] = []
  const css: string[] = []
  const known = new Map<string, string>()
  const nameOf = (looks: readonly string[]) => {
    const whole = looks.join('\n')
    const name = known.get(whole) ?? `p${known.size}`
    if (!known.has(whole))
      css.push(...looks.map((look, at) => look && `.${name}${['', ...PSEUDO][at]}{${look}}`))
    known.set(whole, name)
    return name
  }

  function* copy(element: Element, parent?: Element): Generator<void> {
    yield
    const computed = getComputedStyle(element)
    if (parent && (computed.display === 'none' || !asked.shows(element))) return
    const isUnseen = computed.opacity === '0' || computed.visibility === 'collapse'
    if (parent && isUnseen && computed.position === 'absolute') return

    const all = parent ? names : new Set([...computed].filter((name) => !UNSEEN.test(name)))
    const { shared, own } = lookOf(element, computed, all)
    const name = nameOf([shared, ...PSEUDO.map((pseudo) => pseudoLook(element, pseudo, names))])

    const tag = element instanceof HTMLCanvasElement ? 'img' : element.localName
    const style = parent ? own : own + declared(Object.entries(asked.style))
    const space = element.namespaceURI === parent?.namespaceURI ? '' : ` xmlns="${element.namespaceURI}"`
    parts.push(`<${tag}${space} class="${name}" style="${escaped(style)}"${attributesOf(element)}>`)
    if (element instanceof HTMLTextAreaElement) parts.push(escaped(element.value))
    else if (!isUnseen) {
      for (const child of element.childNodes) {
        if (child instanceof Element) yield* copy(child, element)
        else if (child instanceof Text) parts.push(escaped(child.data))
      }
    }
    parts.push(`</${tag}>`)
  }

  await inTurns(copy(page))
  return { markup: parts.join(''), css: css.join('\n') }
}

/** Every property that a style sheet of the page sets. Of the others each element has what it begins with. */
function namesInUse(): ReadonlySet<string> {
  const names = new Set<string>()
  const gather = (rules: Iterable<CSSRule>) => {
    for (const rule of rules) {
      if (rule instanceof CSSStyleRule) {
        for (const name of rule.style) if (!UNSEEN.test(name)) names.add(name)
      }
      if ('cssRules' in rule && rule.cssRules instanceof CSSRuleList) gather(rule.cssRules)
    }
  }
  for (const sheet of [...document.styleSheets, ...document.adoptedStyleSheets]) gather(rulesOf(sheet))
  return names
}

/** What an extension of the browser has brought into the page cannot be read, and is no part of it. */
function rulesOf(sheet: CSSStyleSheet): Iterable<CSSRule> {
  try {
    return sheet.cssRules
  } catch {
    return []
  }
}

function lookOf(element: Element, computed: CSSStyleDeclaration, names: ReadonlySet<string>) {
  const inline = 'style' in element ? [...(element as HTMLElement).style] : []
  const more = inline.filter((name) => !names.has(name) && !UNSEEN.test(name))
  const shared: [string, string][] = []
  const own: [string, string][] = []
  const isTurned = [computed.transform, computed.rotate, computed.scale].some(
    (turn) => turn && turn !== 'none',
  )
  for (const name of [...names, ...more]) {
    const value = computed.getPropertyValue(name)
    if (value === '') continue
    if (OWN.has(name)) {
      const isAsBegun = value === 'auto' || value === 'none' || (name === 'transform-origin' && !isTurned)
      if (!isAsBegun) own.push([name, exactly(value)])
    } else shared.push([name, value])
  }
  return { shared: declared(shared), own: declared(own) }
}

function pseudoLook(element: Element, pseudo: string, names: ReadonlySet<string>): string {
  const computed = getComputedStyle(element, pseudo)
  const { content } = computed
  if (content === '' || content === 'none' || content === 'normal') return ''
  const look = Array.from(names, (name) => [name, exactly(computed.getPropertyValue(name))] as const)
  return declared([...look, ['content', content]])
}

function exactly(value: string): string {
  const [, length] = /^(-?[\d.]+)px$/.exec(value) ?? []
  return length === undefined ? value : `${Math.round(Number(length) / LAYOUT_UNIT) * LAYOUT_UNIT}px`
}

function declared(look: Iterable<readonly [string, string]>): string {
  let text = ''
  for (const [name, value] of look) if (value !== '') text += `${name}:${value};`
  return text
}

function attributesOf(element: Element): string {
  const isDrawing = element.namespaceURI === SVG
  let text = ''
  for (const { name, value } of element.attributes) {
    const isKept = isDrawing ? !/^(?:class|style|aria-.*|data-.*|on.*|xmlns.*)$/.test(name) : KEPT.has(name)
    if (isKept) text += ` ${name}="${escaped(value)}"`
  }
  if (element instanceof HTMLCanvasElement) text += ` src="${element.toDataURL()}"`
  if (element instanceof HTMLInputElement) {
    text += ` value="${escaped(element.value)}"${element.checked ? ' checked=""' : ''}`
  }
  if (element instanceof HTMLOptionElement && element.selected) text += ' selected=""'
  return text
}

/** What an element of a page shows by itself. */
const KEPT = new Set([
  'src',
  'alt',
  'type',
  'colspan',
  'rowspan',
  'open',
  'start',
  'dir',
  'lang',
  'placeholder',
])

/** Control characters have no place in XML. */
export function escaped(text: string): string {
  return text
    .replaceAll(/[^\P{Cc}\t\n\r]|\p{Noncharacter_Code_Point}/gu, '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('"', '&quot;')
}
