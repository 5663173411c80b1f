import { useScopesServed } from '#renderer/records/home/useScopesServed.ts'
import { unitTypeChoicesOf } from '#renderer/records/scopeFields/scopeChoices.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { useHome } from '../homeContext.ts'
import { HomeDialogs } from './HomeDialogs.tsx'
import { HomeViewDialogs } from './HomeViewDialogs.tsx'

/** All that a home asks before it makes, changes or removes something. */
export function HomeQuestions() {
  const { sayings } = useShell()
  const { organisation, todayDay, tree } = useParts()
  const { dialogs } = useHome()
  const servedBy = useScopesServed()
  return (
    <>
      {dialogs.dialog.kind !== 'none' && (
        <HomeDialogs
          dialogs={dialogs}
          tree={organisation.tree}
          unitTypes={unitTypeChoicesOf(tree.index.operatingModel().unitTypes, todayDay)}
          servedBy={servedBy}
          removeKey={sayings?.removeKey}
        />
      )}
      <HomeViewDialogs />
    </>
  )
}
