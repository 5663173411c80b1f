/*
 * Turns parsed inline runs into React nodes. InlineRun and OneRun call each other, so emphasis
 * inside a link label nests as deeply as the parser nested it; text and code runs end the
 * recursion. Words starts from raw text instead.
 */
import type { Inline, Run } from './readInline.ts'
import { readMarkdown } from './readMarkdown.ts'

export function InlineRun({ inline }: { inline: Inline }) {
  return inline.map((run, at) => <OneRun key={at} run={run} />)
}

function OneRun({ run }: { run: Run }) {
  switch (run.kind) {
    case 'text':
      return run.text
    case 'code':
      return <code>{run.text}</code>
    case 'strong':
      return (
        <strong>
          <InlineRun inline={run.children} />
        </strong>
      )
    case 'em':
      return (
        <em>
          <InlineRun inline={run.children} />
        </em>
      )
    case 'link':
      return (
        <a className="kit-link" href={run.href} target="_blank" rel="noopener noreferrer">
          <InlineRun inline={run.children} />
        </a>
      )
  }
}

/** A text of which only the paragraphs count, as one run of words. */
export function Words({ text }: { text: string }) {
  // Lists, tables and code yield nothing here, while a heading counts, since readMarkdown hands it
  // over as a paragraph: "# A", a blank line and "- b" give just "A".
  return (
    <InlineRun inline={readMarkdown(text).flatMap((block) => (block.kind === 'p' ? block.inline : []))} />
  )
}
