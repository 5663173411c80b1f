/*
 * Renders one parsed block of a help text as the matching HTML element. Paragraphs, list items and
 * table cells hold inline runs and go through InlineRun, while a code block is printed as it
 * stands. The block's kind decides the element, and the parser has already settled everything
 * else.
 */
import './markdown.css'
import { InlineRun } from './InlineRun.tsx'
import type { Block } from './readMarkdown.ts'

export function MarkdownBlock({ block }: { block: Block }) {
  switch (block.kind) {
    case 'p':
      return (
        <p>
          <InlineRun inline={block.inline} />
        </p>
      )
    case 'ul':
    case 'ol': {
      // The tag name is held in a capitalised variable because JSX takes a lower-case name for a
      // literal tag; with it one branch serves both kinds of list.
      const List = block.kind
      return (
        <List className="help-list">
          {block.items.map((item, at) => (
            <li key={at}>
              <InlineRun inline={item} />
            </li>
          ))}
        </List>
      )
    }
    // What scrolls sideways is a stop of the Tab key, so that it scrolls without a pointer too.
    case 'code':
      // The text skips InlineRun, so stars and backticks inside code stay visible as typed.
      return (
        <pre className="help-scrolls" tabIndex={0}>
          {block.text}
        </pre>
      )
    case 'table':
      return (
        <div className="help-scrolls" tabIndex={0}>
          <table>
            <thead>
              <tr>
                {block.head.map((cell, at) => (
                  <th key={at} scope="col">
                    <InlineRun inline={cell} />
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {block.rows.map((row, at) => (
                <tr key={at}>
                  {row.map((cell, column) => (
                    <td key={column}>
                      <InlineRun inline={cell} />
                    </td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </div>
      )
  }
}
