/**
 * The amount of money that a person wrote. Nothing where it could mean several things: an amount left out and named
 * can be put right, one counted wrongly goes unseen.
 */
export function readAmount(text: string): number | undefined {
  return numberIn(text, [GROUPED, PLAIN])
}

/** The same for a rate, where "7.125%" has no thousands. */
export function readRate(text: string): number | undefined {
  const amount = numberIn(text, [PLAIN, GROUPED])
  return amount !== undefined && text.includes('%') ? amount / 100 : amount
}

/** Digits in groups of three, as in 1.000,50 and 1 000 000. */
const GROUPED = /^(?=[1-9]\d*([.,'’\s]))(?<whole>\d{1,3}(?:\1\d{3})+)(?:(?!\1)[.,](?<part>\d+))?$/
const PLAIN = /^(?<whole>\d*)(?:[.,](?<part>\d+))?$/

const MINUS = /[\p{Pd}\u2212]|(?<!\p{L})minus(?!\p{L})/giu
/** The point of an abbreviation before it, as in "Fr.500", is no part of a number. */
const NUMBER = /(?:(?<![\p{L}.,])[.,])?\d(?:[\d.,'’\s]*\d)?/gu

function numberIn(text: string, forms: readonly RegExp[]): number | undefined {
  const said = text.trim().replace(MINUS, '-')
  if (said === '') return 0

  const [found, another] = said.matchAll(NUMBER)
  if (!found || another || isInThousands(said)) return undefined
  const before = said.slice(0, found.index)
  const after = said.slice(found.index + found[0].length)
  // Some ledgers write the minus behind, where others put a dash for no cents.
  if (/^\s*-/.test(after)) return undefined

  const { whole = '', part = '' } = forms.map((form) => form.exec(found[0])?.groups).find(Boolean) ?? {}
  const size = whole + part === '' ? NaN : Number(`${whole.replace(/\D/g, '')}.${part}`)
  if (!Number.isFinite(size)) return undefined
  return isBelowZero(said, before) ? -size : size
}

/** A hyphen stands between letters, a minus does not; books also write a loss in parentheses. */
function isBelowZero(said: string, before: string): boolean {
  return /(?<!\p{L})-|-(?!\p{L})/u.test(before) || /^\([^()]*\)$/.test(said) || /\([^\p{L}()]*$/u.test(before)
}

const THOUSANDS_AND_MORE = new Set(
  [
    'b bn k m mm t',
    'mio mld mln mrd tsd',
    'hundred thousand thousands million millions billion billions trillion trillions',
    'honderd duizend miljoen miljard biljoen',
    'hundert tausend millionen milliarde milliarden billionen',
  ].flatMap((words) => words.split(' ')),
)

/** Also in one word with a currency, as in "TEUR". */
function isInThousands(said: string): boolean {
  const words = said.toLowerCase().match(/(?<![\p{L}.])\p{L}+/gu) ?? []
  return words.some((word) => THOUSANDS_AND_MORE.has(word.replace(/(?:chf|eur|gbp|usd)$/, '')))
}
