/*
 * Heads the matrix with its title, its counts and the number of rows that need somebody. All
 * numbers come from the shown matrix; the press beside them turns a filter in the look on or off,
 * and the matrix is then worked out again from that look.
 */
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { useLook } from '../look.ts'
import { useOperating } from '../operatingParts.ts'
import { gridTitle, type ShownMatrix } from './shownMatrix.ts'

/** What the matrix shows, and which rows need somebody to look at them. */
export function GridHead({ shown }: { readonly shown: ShownMatrix }) {
  const { t } = useStrings()
  const { moves } = useParts()
  const { model } = useOperating()
  const [look, setLook] = useLook()
  const { grid, needing, needingHere, unit } = shown
  const needs = look.needs === true
  // Without a unit both stay undefined, and so the link into the organisation is left out.
  const { scope, id } = unit ?? {}
  // The line on needs stays while its filter is on, even when the count has fallen to 0; otherwise
  // the press that shows all rows again would vanish with it. A needingHere of 0 is still said,
  // since only undefined leaves that half out. The press spreads the look, so unit and part
  // survive it.
  return (
    <header className="operating-head">
      <h2>{gridTitle(shown, t)}</h2>
      <span>
        {plural(t, { one: 'operating.gridCountsOne', other: 'operating.gridCounts' }, grid.rows.length, {
          rows: grid.rows.length,
          roles: grid.columns.length,
          all: model.roles.length,
        })}
      </span>
      {scope !== undefined && id !== undefined && (
        <PanelLink onPress={() => moves.go({ scope, page: 'element', id })}>
          {t('operating.openInOrganisation')}
        </PanelLink>
      )}
      {(needing > 0 || needs) && (
        <span className="operating-needs">
          <Mark kind="review" />
          {[
            needingHere !== undefined && t('operating.needsHere', { count: needingHere }),
            plural(t, { one: 'operating.needsInAllOne', other: 'operating.needsInAll' }, needing),
          ]
            .filter(Boolean)
            .join(' · ')}
          <Button
            variant="quiet"
            size="small"
            aria-pressed={needs}
            onClick={() => setLook({ ...look, needs: !needs })}
          >
            {t(needs ? 'operating.showAllRows' : 'operating.showOnlyThese')}
          </Button>
        </span>
      )}
    </header>
  )
}
