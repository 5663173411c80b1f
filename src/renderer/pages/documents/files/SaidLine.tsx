import type { Said } from './useFilesComing.ts'

/** It is there from the start, or nobody would be told when words come. */
export function SaidLine({ said }: { said: Said | undefined }) {
  return (
    <p
      className="md-said"
      role={said?.isRefusal ? 'alert' : 'status'}
      data-refusal={said?.isRefusal || undefined}
    >
      {said?.words}
    </p>
  )
}
