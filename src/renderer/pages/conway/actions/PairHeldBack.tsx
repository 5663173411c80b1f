import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useConway } from '../conwayParts.ts'
import { MakeUnits } from './MakeUnits.tsx'
import type { Held } from './pairHeld.ts'

/** Says why an interaction cannot be declared here, with the way out where there is one. */
export function PairHeldBack({ held }: { readonly held: Held }) {
  const { t } = useStrings()
  const { nameOf } = useConway()
  if (held.kind === 'elsewhere') return <p className="conway__held">{t('conway.held.elsewhere')}</p>

  const name = held.parties.map(nameOf).join(', ')
  if (held.kind === 'outside') return <p className="conway__held">{t('conway.held.outside', { name })}</p>
  return (
    <div className="conway__held">
      <p>{t('conway.held.notUnits', { name })}</p>
      <MakeUnits parties={held.parties} />
    </div>
  )
}
