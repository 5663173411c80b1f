import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { LineKind, SaidLine } from '#renderer/model/kinds/reportingLine.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { linesSaid, lineSaidOf } from '#renderer/model/organisation/saidLines.ts'
import { LINE_KINDS } from '#shared/vocabulary.ts'

import { setRoleReportsTo } from '../edits/roleEdits.ts'
import { nameIn } from '../operatingModel.ts'
import { useOperating } from '../operatingParts.ts'
import { LINE_WORD } from '../readerParts/lineWords.ts'
import { LinesEditor } from './LinesEditor.tsx'

/** Whom the holders of a role report to, wherever nobody says otherwise. */
export function LineRows({ role }: { readonly role: Role }) {
  const { t } = useStrings()
  const { readOnly, refuseLine, write } = useOperating()
  const [edited, edit] = useState<LineKind>()

  function say(said: readonly SaidLine[]): string | undefined {
    const refused = refuseLine({ on: 'role', roleId: role.id, said })
    if (refused === undefined) write(setRoleReportsTo(role, said))
    return refused
  }
  return (
    <PanelSection title={t('operating.reportsTo')}>
      {LINE_KINDS.map((kind) => (
        <div key={kind}>
          <p className="operating-line">
            <span>{t(LINE_WORD[kind])}</span>
            <LineTarget line={lineSaidOf(kind, role)} kind={kind} />
            {!readOnly && (
              <Button
                variant="quiet"
                size="small"
                aria-label={`${t('operating.change')}: ${t(LINE_WORD[kind])}`}
                aria-expanded={edited === kind}
                onClick={() => edit(edited === kind ? undefined : kind)}
              >
                {t('operating.change')}
              </Button>
            )}
          </p>
          {edited === kind && (
            <LinesEditor roleId={role.id} kind={kind} said={linesSaid(role.reportsTo)} onChange={say} />
          )}
        </div>
      ))}
    </PanelSection>
  )
}

interface LineTargetProps {
  readonly line: SaidLine | undefined
  readonly kind: LineKind
}

/** The role that a line leads to. Without one a solid line follows how the units nest. */
export function LineTarget({ line, kind }: LineTargetProps) {
  const { t } = useStrings()
  const { roles } = useOperating().model
  if (line?.role === undefined) {
    return <span data-quiet>{t(kind === 'solid' ? 'operating.byNestingCap' : 'operating.none')}</span>
  }
  return (
    <span>
      {nameIn(roles, line.role)}{' '}
      <small>{t(line.within ? 'operating.lineWithinShort' : 'operating.lineUpShort')}</small>
    </span>
  )
}
