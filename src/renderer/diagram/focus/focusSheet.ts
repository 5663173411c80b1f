import type { FocusState } from './focusOf.ts'

/** The cards that a search found on the board, with the one that the person stands on. */
export interface FoundCards {
  readonly ids: readonly string[]
  readonly active?: string | undefined
}

/** A text over the board may show the same cards: nothing is picked in it. */
const BOARD = '.bk-board:not([data-still-board] *)'

/** A picture shows all as it is, and a line is drawn to any card: neither may meet dimmed ones. */
const DIMMED = `${BOARD}:not([data-capturing], [data-connecting], [data-started])`

/** Not by its opacity: each line would be painted on a sheet of its own, as wide as the line is long, at each frame. */
const FADED_LINE =
  'color-mix(in srgb, var(--bk-line-colour, var(--line-uses)) calc(100% * var(--focus-fade)), var(--canvas-ground))'

const cardOf = (id: string) => `.react-flow__node[data-id="${CSS.escape(id)}"]`
const lineOf = (id: string) => `.react-flow__edge[data-id="${CSS.escape(id)}"]`

/**
 * The rules that dim what is out of focus, for the whole board at once: so no card is drawn again when the focus
 * moves. The text goes into the sheet as it is, so every id is escaped.
 */
export function focusSheet({ nodes, lines }: FocusState): string {
  const cards = `${DIMMED} .react-flow__node${exceptFor([...nodes].map(cardOf))}`
  const near = `${DIMMED} :is(${[...nodes].map(cardOf).join(', ')}) .kit-card:not([data-selected])`
  const others = `${DIMMED} .react-flow__edge${exceptFor([...lines].map(lineOf))}`
  return [
    `${cards} :is(.kit-card, .bk-figure) { color: var(--ink-dim); }`,
    `${cards} .kit-card { ${edge('--line')} }`,
    ...(nodes.size > 0 ? [`${near} { ${edge('--line-focus')} }`] : []),
    `${cards} :is(.kit-card__sub, .kit-card__about) { color: inherit; }`,
    `${cards} :is(.kit-card__marks, .kit-card__lead, .bk-tile__corner) { opacity: var(--dim-opacity); }`,
    `${others} .bk-line { --kit-line-colour: ${FADED_LINE}; }`,
  ].join('\n')
}

/** The edge of a card, but for its rail, whose colour means something. */
function edge(colour: string): string {
  return `border-color: var(${colour}); border-inline-start-color: var(--kit-card-rail, var(${colour}));`
}

function exceptFor(selectors: readonly string[]): string {
  return selectors.length > 0 ? `:not(${selectors.join(', ')})` : ''
}

/** People can be drawn as figures, and the application around its containers as their boundary. */
const DRAWN = ':is(.kit-card, .bk-figure, .bk-boundary)'

export function foundSheet({ ids, active }: FoundCards): string {
  if (ids.length === 0) return ''
  const outline = `${DRAWN} { outline: 2px solid var(--accent); outline-offset: 3px; }`
  // A boundary keeps its ground, or the containers found on it would not stand out.
  const wash = `${DRAWN}:not(.bk-boundary) { background: var(--accent-soft); }`
  const rules = [`${BOARD} :is(${ids.map(cardOf).join(', ')}) { ${outline} ${wash} }`]
  if (active !== undefined) rules.push(`${BOARD} ${cardOf(active)} ${DRAWN} { outline-width: 4px; }`)
  return rules.join('\n')
}
