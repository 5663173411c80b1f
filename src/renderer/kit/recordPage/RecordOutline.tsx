/*
 * Lists a record's sections as buttons, split into runs that share a group. A press is handed to
 * the owner, which does the scrolling and says which section is current. Folded sections are
 * listed like the others.
 */
import { useStrings } from '../language/useStrings.ts'
import { type RecordSection, outlineGroups } from './recordSections.ts'

interface RecordOutlineProps {
  sections: readonly RecordSection[]
  current: string | undefined
  onGoTo: (section: string) => void
}

/**
 * Entries within a section replace its own button and run their own onPress, so such a section is
 * never marked as current. A group is keyed by its first section, as the same group name can occur
 * twice. A count of 0 is still shown.
 */
export function RecordOutline({ sections, current, onGoTo }: RecordOutlineProps) {
  const { t } = useStrings()
  return (
    <nav className="kit-record__outline" aria-label={t('kit.record.outline')}>
      {outlineGroups(sections).map((group) => (
        <div key={group[0]?.id}>
          {group[0]?.group && <p aria-hidden>{group[0].group}</p>}
          <ul aria-label={group[0]?.group}>
            {group.flatMap(({ id, heading, count, within = [] }) =>
              within.length > 0
                ? within.map((entry) => (
                    <li key={`${id} ${entry.id}`}>
                      <button type="button" data-sub={entry.isSub || undefined} onClick={entry.onPress}>
                        {entry.label}
                      </button>
                    </li>
                  ))
                : [
                    <li key={id}>
                      <button
                        type="button"
                        aria-current={id === current ? 'location' : undefined}
                        onClick={() => onGoTo(id)}
                      >
                        {heading}
                        {count !== undefined && <small> {count}</small>}
                      </button>
                    </li>,
                  ],
            )}
          </ul>
        </div>
      ))}
    </nav>
  )
}
