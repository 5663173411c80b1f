/*
 * Some constructs cost the square of their number, so that a small text from outside could hold up the page for
 * minutes. They are bounded inside the reader, which alone knows what belongs together.
 */

/** How many marks of emphasis and links one paragraph or cell may hold. */
const MOST_MARKS = 500
/** The end of markup is looked for in all that follows, so that a "<" counts for more of them. */
const MARKUP = 60
const MARKS_IN_MARKUP = 25
const TICK = 96
const MOST_TICKS = 8
/** How many cells may be made up for rows that are shorter than their table. */
const MOST_MISSING_CELLS = 10_000

type Code = number | null
type Step = (code: Code) => Step | undefined
interface Effects {
  enter(type: 'data'): void
  exit(type: 'data'): void
  consume(code: Code): void
}

const marksIn = new WeakMap<object, number>()

/** Lets each mark be read by its own rule until there are too many: the rest of that line is plain text. */
const boundedMark = {
  name: 'boundedMark',
  tokenize(this: object, effects: Effects, done: Step, leaveToOthers: Step): Step {
    return (code) => {
      const marks = (marksIn.get(this) ?? 0) + (code === MARKUP ? MARKS_IN_MARKUP : 1)
      marksIn.set(this, marks)
      if (marks <= MOST_MARKS) return leaveToOthers(code)
      effects.enter('data')
      return toEndOfLine(code)
    }

    function toEndOfLine(code: Code): Step | undefined {
      // Ends of lines have codes below 0.
      if (code === null || code < 0) {
        effects.exit('data')
        return done(code)
      }
      effects.consume(code)
      return toEndOfLine
    }
  },
}

/** Leaves longer runs of ticks as they are written: each length is looked for in all the rest of its paragraph. */
const boundedTicks = {
  name: 'boundedTicks',
  previous: (code: Code) => code !== TICK,
  tokenize(effects: Effects, done: Step, leaveToOthers: Step): Step {
    let ticks = 0
    return (code) => {
      effects.enter('data')
      return within(code)
    }

    function within(code: Code): Step | undefined {
      if (code === TICK) {
        ticks += 1
        effects.consume(code)
        return within
      }
      if (ticks <= MOST_TICKS) return leaveToOthers(code)
      effects.exit('data')
      return done(code)
    }
  },
}

interface Extension {
  /** What may begin at a character, by its code. */
  readonly text?: Readonly<Record<number, Construct | readonly Construct[]>>
}
interface Construct {
  readonly name?: string
}

const BOUNDED: Extension = {
  text: {
    ...Object.fromEntries(Array.from('*_~[]!<', (mark) => [mark.codePointAt(0), boundedMark])),
    [TICK]: boundedTicks,
  },
}

/** They look for an address at every word. Bare ones are also found afterwards, in the plain words, and at once. */
const FOUND_LATER = ['emailAutolink', 'protocolAutolink', 'wwwAutolink']

function withoutFoundLater({ text = {}, ...extension }: Extension): Extension {
  const kept = Object.entries(text).map(([code, begun]) => [
    code,
    [begun].flat().filter(({ name = '' }) => !FOUND_LATER.includes(name)),
  ])
  return { ...extension, text: Object.fromEntries(kept) }
}

interface MarkdownNode {
  readonly type: string
  readonly children?: readonly MarkdownNode[]
  align?: readonly unknown[] | null
}

/** A plugin of the reader. */
export function boundedReading(this: { data(): object }) {
  const settings: { micromarkExtensions?: Extension[] } = this.data()
  settings.micromarkExtensions = [...(settings.micromarkExtensions ?? []).map(withoutFoundLater), BOUNDED]
  return boundTables
}

function boundTables(text: MarkdownNode): void {
  const waiting = [text]
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    const { type, align, children = [] } = node
    if (type !== 'table') {
      for (const child of children) waiting.push(child)
      continue
    }
    const written = children.reduce((sum, row) => sum + (row.children?.length ?? 0), 0)
    // Rows are filled up to the columns that are told here.
    if ((align?.length ?? 0) * children.length - written > MOST_MISSING_CELLS) node.align = null
  }
}
