import { CitationsSection } from '#renderer/lazyParts.ts'

import { CiteDialog } from '../citations/CiteDialog.tsx'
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
      <CiteDialog about={{ kind: 'decision', id: 'x' }} asked={{}} onClose={() => {}} />
    </SampleScope>
  )
}

export function CitationsDeviation() {
  return (
    <SampleScope>
      <CiteDialog
        about={{ kind: 'element', id: 'x' }}
        asked={{ principle: { scope: '', id: 'buy' }, aspect: 2, deviates: true }}
        onClose={() => {}}
      />
    </SampleScope>
  )
}
