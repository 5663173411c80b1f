import { CitationsSection } from '#renderer/lazyParts.ts'

import { CiteDialog, type CiteAsked } from '../citations/CiteDialog.tsx'
import { usePrinciples } from '../principles/principlesContext.ts'
import { DECISION, SampleScope } from './SampleScope.tsx'

export function Citations() {
  return (
    <SampleScope>
      <CitationsSection about={DECISION} subject="Each fact has one place, every meter tells it." />
    </SampleScope>
  )
}

export function CitationsDialog() {
  return (
    <SampleScope>
      <Citing kind="decision" asked={{}} />
    </SampleScope>
  )
}

export function CitationsDeviation() {
  return (
    <SampleScope>
      <Citing kind="element" asked={{ principle: { scope: '', id: 'buy' }, aspect: 2, deviates: true }} />
    </SampleScope>
  )
}

function Citing({ kind, asked }: { readonly kind: string; readonly asked: CiteAsked }) {
  const principles = usePrinciples()
  return (
    principles && (
      <CiteDialog about={{ kind, id: 'x' }} asked={asked} principles={principles} onClose={() => {}} />
    )
  )
}
