import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { deletionSummary, rolesEndedSentences } from '#renderer/model/organisation/deletionSummary.ts'
import { RolesEnded } from '#renderer/records/rolesEnded/RolesEnded.tsx'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

interface RolesEndedHereProps {
  readonly actorId: string
  readonly model: StoredModel
  /** Of the organisation. */
  readonly roles: readonly Role[]
  readonly today: string
}

/** Says in the question before an actor is deleted whose roles end with it; nothing where none do. */
export function RolesEndedHere({ actorId, model, roles, today }: RolesEndedHereProps) {
  const { t } = useStrings()
  const people = usePersonNames()
  const selected = { elementIds: [actorId], connectionIds: [], domainGroups: [] }
  const nameIn = (records: readonly { readonly id: string; readonly name: string }[]) => (id: string) =>
    records.find((record) => record.id === id)?.name ?? id
  const lines = rolesEndedSentences(
    deletionSummary(model, selected, today),
    { person: people.text, role: nameIn(roles), unit: nameIn(model.elements) },
    t,
  )
  return <RolesEnded lines={lines} instead={t('dialog.retireInstead')} />
}
