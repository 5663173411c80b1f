/*
 * Tells that a held record comes from a scope below, with a link that opens that scope at this
 * very record.
 */
import '../readers.css'
import { ScopeIcon } from '#renderer/kit/icons/RecordIcons.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'

import { useReader } from '../readerContext.ts'
import type { HeldRecord } from '../selectedRecord.ts'

/** Says of a record that it lies in a scope below, and leads there. */
export function ScopeStrip({ held }: { readonly held: HeldRecord }) {
  const { t, nameOfScope, openScope } = useReader()
  const { kind, record, scope } = held
  // Only an absent scope marks a record of the open one. A plain truth test would also hide the
  // strip for an empty path.
  if (scope === undefined) return null
  const label = nameOfScope(scope)
  return (
    <p className="obs-strip" data-testid={`${kind}-from-below`}>
      <ScopeIcon size={14} />
      <span>
        {t('observation.fromScope', { scope: label })}{' '}
        <PanelLink onPress={() => openScope(scope, record.id)}>
          {t('observation.openScope', { scope: label })}
        </PanelLink>
      </span>
    </p>
  )
}
