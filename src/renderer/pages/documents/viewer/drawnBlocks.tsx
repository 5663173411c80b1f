import type { ComponentType } from 'react'

import { RefBlock } from '#renderer/records/references/RefBlock.tsx'

import { BpmnBlock } from '../bpmn/BpmnBlock.tsx'
import { BusinessCaseBlock } from './BusinessCaseBlock.tsx'
import { MermaidBlock } from './MermaidBlock.tsx'

type Block = ComponentType<{ body: string }>

/** The fenced blocks that are drawn, by the first word behind their fence, which somebody else wrote. */
const BLOCKS: ReadonlyMap<string, Block> = new Map<string, Block>([
  ['bpmn', BpmnBlock],
  ['business-case', BusinessCaseBlock],
  ['mermaid', MermaidBlock],
  ['ref', ({ body }) => <RefBlock code={body} />],
])

const LANGUAGE = 'language-'

/** The block that is drawn for a piece of code with these class names; nothing for plain code. */
export function blockFor(classNames: unknown): Block | undefined {
  if (!Array.isArray(classNames)) return undefined
  const name = classNames.map(String).find((each) => each.startsWith(LANGUAGE))
  return name === undefined ? undefined : BLOCKS.get(name.slice(LANGUAGE.length))
}
