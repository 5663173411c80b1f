import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type DeletionSummary, describeDeletion } from '#renderer/model/organisation/deletionSummary.ts'
import { RolesEnded } from '#renderer/records/rolesEnded/RolesEnded.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import type { DeleteConfirmation } from '../requests/useDeleteRequests.ts'

interface ConfirmDeleteProps {
  readonly asked: DeleteConfirmation
  /** Whose roles end with what goes. */
  readonly endsRoles: readonly string[]
  readonly onClose: () => void
}

/** The question before several things go, or a line, which is easily hit by mistake. */
export function ConfirmDeleteDialog({ asked, endsRoles, onClose }: ConfirmDeleteProps) {
  const { t } = useStrings()
  const { summary, subject, refused, run, landings = 0, runWithLandings, units, runUnits } = asked
  const [choice, setChoice] = useState(units?.initial)
  const withLandings = landings > 0 ? runWithLandings : undefined
  const reason = refused && t(refused)
  const then = (act: () => void) => () => {
    onClose()
    act()
  }
  const what = subject ? t('dialog.quoted', { words: subject }) : whatGoes(summary, t)
  return (
    <Dialog
      open
      title={t('dialog.deleteTitle', { what })}
      onClose={onClose}
      actions={{
        cancel: { label: t('common.cancel'), onClick: onClose },
        also: [
          withLandings && {
            label: plural(
              t,
              { one: 'dialog.deleteWithLandingOne', other: 'dialog.deleteWithLandingOther' },
              landings,
            ),
            danger: true,
            reason,
            onClick: then(withLandings),
          },
        ],
        outcome: {
          label: t(withLandings ? 'dialog.keepLandings' : 'common.delete'),
          danger: true,
          autoFocus: true,
          reason,
          onClick: then(() => (choice !== undefined && runUnits ? runUnits(choice) : run())),
        },
      }}
    >
      <p>{consequences(asked, withLandings !== undefined, t).join(' ')}</p>
      {units ? (
        units.render(choice ?? units.initial, setChoice, onClose)
      ) : (
        <RolesEnded lines={endsRoles} instead={t('dialog.retireInstead')} />
      )}
    </Dialog>
  )
}

const isOneLine = ({ elements, connections, domainGroups }: DeletionSummary) =>
  connections === 1 && elements + domainGroups === 0

const whatGoes = (summary: DeletionSummary, t: Translate) =>
  isOneLine(summary) ? t('dialog.deleteThisConnection') : describeDeletion(summary, t)

function consequences(
  { summary, subject, landings = 0 }: DeleteConfirmation,
  hasLandings: boolean,
  t: Translate,
): readonly string[] {
  const { cascadingConnections, domainGroups } = summary
  const named = subject !== undefined || isOneLine(summary)
  const cascade = { one: 'dialog.cascadeOne', other: 'dialog.cascadeOther' }
  return [
    named
      ? t('dialog.deleteFromModel', { what: describeDeletion(summary, t) })
      : t('dialog.deleteThemFromModel'),
    ...(cascadingConnections > 0 ? [plural(t, cascade, cascadingConnections)] : []),
    ...(domainGroups > 0 ? [t('dialog.groupBoxesRemoved')] : []),
    ...(hasLandings ? [plural(t, { one: 'dialog.landingOne', other: 'dialog.landingOther' }, landings)] : []),
    t('dialog.canUndo'),
  ]
}
