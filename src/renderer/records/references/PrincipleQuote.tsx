import type { Aspect, Principle } from '#renderer/model/kinds/principle.ts'
import { formatAspectNumber, formatPrincipleNumber } from '#renderer/model/principles/aspects.ts'

import { RefLink } from './RefLink.tsx'

interface PrincipleQuoteProps {
  principle: Principle
  /** Narrows the quote to one claim. */
  aspect?: Aspect | undefined
  onOpen: () => void
}

/** The words stand as they were typed: drawn as Markdown, a principle that quotes itself would never end. */
export function PrincipleQuote({ principle, aspect, onOpen }: PrincipleQuoteProps) {
  const { number, title, statement } = principle
  return (
    <>
      <p className="rec-ref__line">
        <RefLink onOpen={onOpen}>
          {aspect ? formatAspectNumber(number, aspect.number) : formatPrincipleNumber(number)}
        </RefLink>{' '}
        <strong>{title}</strong>
      </p>
      <p className="rec-ref__words">{aspect ? aspect.text : statement}</p>
    </>
  )
}
