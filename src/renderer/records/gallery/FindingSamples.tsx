import type { CheckKey } from '#renderer/model/checks/checkCatalogue.ts'
import { groupByCheck } from '#renderer/model/checks/groupByCheck.ts'
import { sessionFolds, SessionMemoryContext } from '#renderer/shell/folds/sessionFolds.ts'

import { AcceptedFindings } from '../findings/AcceptedFindings.tsx'
import { FindingExplained } from '../findings/FindingExplained.tsx'
import { FindingsList } from '../findings/FindingsList.tsx'
import { MarkAsIntended } from '../findings/MarkAsIntended.tsx'

const found = (key: CheckKey, text: string) => ({ key, text })
const GROUPS = groupByCheck(
  [
    found('check.assignmentEnded', 'Ada Lindqvist still leads Old desk, which has ended.'),
    found('check.roleVacant', 'Field service has no Domain architect.'),
    found('check.roleVacant', 'District south has no Planner.'),
    found('check.scopeTypeUnserved', 'No unit serves Payment plans.'),
  ],
  ({ key }) => key,
)
const sentence = ({ text }: ReturnType<typeof found>) => text
const ignore = () => {}

const folds = sessionFolds()
folds.keep('sample', new Set(['check.roleVacant', '\0notes']))
folds.keep('sample\0accepted', new Set(['open']))

export function Findings() {
  return (
    <SessionMemoryContext value={folds}>
      <FindingsList
        groups={GROUPS}
        keyOf={sentence}
        sentence={sentence}
        remember="sample"
        accepted={
          <AcceptedFindings
            remember="sample"
            items={[
              {
                key: 'night',
                sentence: 'Night desk has no Lead.',
                on: '2026-06-01',
                reason: 'The day lead decides.',
                onTakeBack: ignore,
              },
              { key: 'pool', sentence: 'Meter pool has no Lead.', on: '2026-06-02' },
            ]}
          />
        }
      />
    </SessionMemoryContext>
  )
}

export function FindingsRead() {
  const [, vacant] = GROUPS
  const [finding] = vacant?.findings ?? []
  return (
    vacant &&
    finding && (
      <FindingExplained
        group={vacant}
        finding={finding}
        sentence={sentence}
        actions={{ assign: () => [{ label: 'Ada Lindqvist', onSelect: ignore }], openUnit: () => ignore }}
        onBack={ignore}
      >
        <MarkAsIntended sentence={finding.text} onMark={() => true} />
      </FindingExplained>
    )
  )
}
