import './flow.css'
import { type ReactNode, use, useMemo, useState } from 'react'

import { FlowContext } from '#renderer/records/documents/flowContext.ts'

import { WordCount } from './WordCount.tsx'

export interface MarkdownFlowProps {
  children: ReactNode
}

/** The parts of one record, each with an editor of its own, one under another. One bar serves them all. */
export function MarkdownFlow({ children }: MarkdownFlowProps) {
  const [slot, setSlot] = useState<HTMLElement | null>(null)
  const [seated, setSeated] = useState<string>()
  const flow = useMemo(() => ({ slot, setSlot, seated, setSeated }), [slot, seated])
  return <FlowContext value={flow}>{children}</FlowContext>
}

export interface MarkdownFlowBarProps {
  words: number
  /** Without it there are no tools, which would write where nobody sees it. */
  isWriting: boolean
}

/** The bar of a flow, with how many words all its parts hold. */
export function MarkdownFlowBar({ words, isWriting }: MarkdownFlowBarProps) {
  const flow = use(FlowContext)
  return (
    <div className="md-flow-bar" data-testid="md-flow-bar">
      <div ref={isWriting ? flow?.setSlot : undefined} />
      <WordCount words={words} />
    </div>
  )
}
