import '#renderer/kit/fields/tick.css'
import type { ComponentProps } from 'react'
import type { Components, ExtraProps } from 'react-markdown'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { blockFor } from './drawnBlocks.tsx'
import { TextLink } from './TextLink.tsx'
import { TextPicture } from './TextPicture.tsx'

type Parsed = NonNullable<ExtraProps['node']>
type Part = Parsed['children'][number]
type Given<Tag extends 'input' | 'p' | 'pre' | 'table'> = ComponentProps<Tag> & ExtraProps

/** How the constructs of a text are drawn, where that takes more than a style. */
export const CONSTRUCTS: Components = {
  a: TextLink,
  img: TextPicture,
  input: TaskBox,
  p: Paragraph,
  pre: CodeBlock,
  table: Table,
}

/** Tells how a task stands; the text is no form. */
function TaskBox({ checked }: Given<'input'>) {
  const { t } = useStrings()
  return <input type="checkbox" className="kit-tick" checked={checked} disabled aria-label={t('doc.task')} />
}

function Paragraph({ node, children }: Given<'p'>) {
  // What is drawn for a picture may be more than a paragraph can hold.
  if (!node || !holdsPicture(node)) return <p>{children}</p>
  return <div className={isPictureParagraph(node) ? 'md-wide' : undefined}>{children}</div>
}

const isPicture = (part: Part) => part.type === 'element' && part.tagName === 'img'

function holdsPicture(node: Parsed): boolean {
  return node.children.some((part) => isPicture(part) || (part.type === 'element' && holdsPicture(part)))
}

function isPictureParagraph({ children }: Parsed): boolean {
  return children.every((part) => isPicture(part) || (part.type === 'text' && part.value.trim() === ''))
}

function CodeBlock({ node, children }: Given<'pre'>) {
  const [code] = node?.children ?? []
  const draw = code?.type === 'element' ? blockFor(code.properties['className']) : undefined
  if (!draw || code?.type !== 'element') return <pre className="md-wide">{children}</pre>

  const [body] = code.children
  return (
    <div className="md-wide md-drawn">{draw(body?.type === 'text' ? body.value.replace(/\n$/, '') : '')}</div>
  )
}

function Table({ children }: Given<'table'>) {
  return (
    <div className="md-wide md-table">
      <table>{children}</table>
    </div>
  )
}
