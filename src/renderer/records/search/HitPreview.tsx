import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SearchHit } from '#renderer/model/search/ranking.ts'

import { rolesText } from '../people/personWords.ts'
import { useHitFacts } from './useHitFacts.ts'

/** As much of the active record as helps to tell it from the others. */
export function HitPreview({ hit }: { readonly hit: SearchHit }) {
  const { t } = useStrings()
  const { title, chip, scope, roles, detail, snippet } = useHitFacts()(hit)
  return (
    <div className="palette__preview">
      {chip && <small>{chip}</small>}
      <h3>{title}</h3>
      {scope && <p>{scope}</p>}
      {roles.map((role) => (
        <p key={`${role.role} ${role.unit}`}>{rolesText([role], t)}</p>
      ))}
      {detail && <p>{detail}</p>}
      {snippet && <p data-text="">{snippet}</p>}
    </div>
  )
}
