import { AT, TO } from '../writing/blocks.ts'

export const TABLE_SNIPPET = `| ${AT}Heading${TO} | Heading |\n|---|---|\n|  |  |`

export interface BlockSnippet {
  /** English words by which it is found in every language. */
  readonly key: string
  readonly word: string
  readonly snippet: string
  /** It goes where the caret is; others are paragraphs of their own. */
  readonly isInline?: true
}

/** What "/" offers at the start of a line, in this order. */
export const BLOCK_SNIPPETS: readonly BlockSnippet[] = [
  { key: 'heading2', word: 'md.block.heading2', snippet: '## ', isInline: true },
  { key: 'heading3', word: 'md.block.heading3', snippet: '### ', isInline: true },
  { key: 'bullet', word: 'md.block.bullet', snippet: '- ', isInline: true },
  { key: 'number', word: 'md.block.number', snippet: '1. ', isInline: true },
  { key: 'task', word: 'md.block.task', snippet: '- [ ] ', isInline: true },
  { key: 'quote', word: 'md.block.quote', snippet: '> ', isInline: true },
  { key: 'table', word: 'md.block.table', snippet: TABLE_SNIPPET },
  { key: 'code', word: 'md.block.code', snippet: `\`\`\`\n${AT}\n\`\`\`` },
  {
    key: 'mermaid',
    word: 'md.block.mermaid',
    snippet: `\`\`\`mermaid\n${AT}flowchart LR\n  A --> B${TO}\n\`\`\``,
  },
  { key: 'bpmn', word: 'md.block.bpmn', snippet: `\`\`\`bpmn\n${AT}\n\`\`\`` },
  { key: 'rule', word: 'md.block.rule', snippet: '---' },
]
