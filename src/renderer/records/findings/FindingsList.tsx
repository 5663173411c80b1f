import './findings.css'
import { type ReactNode, useEffect, useRef, useState } from 'react'

import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { CHECK_WEIGHTS, findingKind } from '#renderer/model/checks/checkCatalogue.ts'
import { CHECK_WEIGHT_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckGroup } from '#renderer/model/checks/groupByCheck.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'
import { inSentence } from '#shared/words/labelForms.ts'
import { plural } from '#shared/words/translate.ts'

import { FindingExplained, type FindingExplainedProps } from './FindingExplained.tsx'
import { FoldLine } from './FoldLine.tsx'

export interface FindingsListProps<Found> extends Pick<FindingExplainedProps<Found>, 'actions' | 'sentence'> {
  /** As `groupByCheck` answers them. */
  readonly groups: readonly CheckGroup<Found>[]
  /** Tells a finding apart within its check. */
  readonly keyOf: (finding: Found) => string
  /** A control at the end of the explanation. */
  readonly more?: (finding: Found) => ReactNode
  /** Those accepted as intended. */
  readonly accepted?: ReactNode
  /** Said where nothing is found. */
  readonly empty?: ReactNode
  /** Under this key the window remembers what is unfolded. */
  readonly remember?: string
}

/** Among the unfolded checks: the notes show. */
const NOTES_SHOWN = '\0notes'

/** Findings inside another page, by check. One that is pressed takes the place of the list, with what it means. */
export function FindingsList<Found>(list: FindingsListProps<Found>) {
  const { groups, keyOf, sentence, actions, more, accepted, empty } = list
  const [picked, pick] = useState<{ readonly check: string; readonly key: string }>()
  const region = useRef<HTMLDivElement>(null)
  const group = groups.find(({ key }) => key === picked?.check)
  const finding = group?.findings.find((each) => keyOf(each) === picked?.key)

  // It was put right or accepted while it was read. Found again later, it is for the person to open.
  const [gone, countGone] = useState(0)
  if (picked && finding === undefined) {
    pick(undefined)
    countGone(gone + 1)
  }
  useEffect(() => {
    if (gone > 0) region.current?.focus()
  }, [gone])

  function back() {
    const key = picked?.key
    pick(undefined)
    // The list is drawn again before the next picture.
    requestAnimationFrame(() => {
      const buttons = region.current?.querySelectorAll<HTMLElement>('[data-instance]') ?? []
      const [left] = Array.from(buttons).filter(({ dataset }) => dataset['instance'] === key)
      left?.focus()
    })
  }

  return (
    <div ref={region} tabIndex={-1} className="findings">
      {group && finding !== undefined ? (
        <FindingExplained group={group} finding={finding} sentence={sentence} actions={actions} onBack={back}>
          {more?.(finding)}
        </FindingExplained>
      ) : groups.length === 0 ? (
        <>
          {empty}
          {accepted}
        </>
      ) : (
        <Groups {...list} onPress={(check, found) => pick({ check, key: keyOf(found) })} />
      )}
    </div>
  )
}

interface GroupsProps<Found> extends FindingsListProps<Found> {
  readonly onPress: (check: string, finding: Found) => void
}

function Groups<Found>({ groups, keyOf, sentence, accepted, remember, onPress }: GroupsProps<Found>) {
  const { t, language } = useStrings()
  const [unfolded, unfold] = useSessionSet(remember)
  const counted = (isNote: boolean) =>
    groups.reduce((sum, { entry, findings }) => {
      return (entry.weight === 'note') === isNote ? sum + findings.length : sum
    }, 0)
  const looking = counted(false)
  const notes = counted(true)
  const showsNotes = unfolded.has(NOTES_SHOWN)
  const said = [
    ...(looking > 0 ? [t('check.list.toLookAt', { count: looking })] : []),
    ...(notes > 0
      ? [plural(t, { one: 'check.list.notes.one', other: 'check.list.notes.other' }, notes)]
      : []),
  ]
  const weights = CHECK_WEIGHTS.filter((weight) => groups.some(({ entry }) => entry.weight === weight))

  return (
    <>
      <p>{said.join(' · ')}</p>
      {groups
        .filter(({ entry }) => showsNotes || entry.weight !== 'note')
        .map(({ key, entry, findings }) => (
          <section key={key}>
            <FoldLine
              isOpen={unfolded.has(key)}
              guide="findings.group"
              onTurn={() => unfold(toggled(unfolded, key))}
            >
              <Mark kind={entry.weight} label={t(CHECK_WEIGHT_LABEL[entry.weight].name)} />
              {t(entry.name)}
              <small>{findings.length}</small>
            </FoldLine>
            {unfolded.has(key) && (
              <ul>
                {findings.map((finding, at) => (
                  <li key={at}>
                    <button
                      type="button"
                      className="kit-link"
                      data-guide="findings.instance"
                      data-instance={keyOf(finding)}
                      data-finding={findingKind(key)}
                      onClick={() => onPress(key, finding)}
                    >
                      {sentence(finding)}
                    </button>
                  </li>
                ))}
              </ul>
            )}
          </section>
        ))}
      {accepted}
      {notes > 0 && (
        <Switch
          label={t('check.list.showNotes', { count: notes })}
          checked={showsNotes}
          data-guide="findings.showNotes"
          onChange={() => unfold(toggled(unfolded, NOTES_SHOWN))}
        />
      )}
      <ul className="findings-quiet">
        {weights.map((weight) => (
          <li key={weight}>
            <Mark kind={weight} /> {t(CHECK_WEIGHT_LABEL[weight].name)}:{' '}
            {inSentence(t(CHECK_WEIGHT_LABEL[weight].about), language)}
          </li>
        ))}
      </ul>
    </>
  )
}
