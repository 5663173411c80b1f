import type { ReactNode } from 'react'

import { RefBlock } from '#renderer/records/references/RefBlock.tsx'

import { BpmnBlock } from '../bpmn/BpmnBlock.tsx'
import { BusinessCaseBlock } from './BusinessCaseBlock.tsx'
import { MermaidBlock } from './MermaidBlock.tsx'

type DrawBlock = (body: string) => ReactNode

/** The fenced blocks that are drawn, by the first word behind their fence, which somebody else wrote. */
const BLOCKS: ReadonlyMap<string, DrawBlock> = new Map<string, DrawBlock>([
  ['bpmn', (body) => <BpmnBlock body={body} />],
  ['business-case', (body) => <BusinessCaseBlock body={body} />],
  ['mermaid', (body) => <MermaidBlock body={body} />],
  ['ref', (body) => <RefBlock code={body} />],
])

const LANGUAGE = 'language-'

/** How code with these class names is drawn; nothing for plain code. */
export function blockFor(classNames: unknown): DrawBlock | undefined {
  if (!Array.isArray(classNames)) return undefined
  const name = classNames.map(String).find((each) => each.startsWith(LANGUAGE))
  return name === undefined ? undefined : BLOCKS.get(name.slice(LANGUAGE.length))
}
