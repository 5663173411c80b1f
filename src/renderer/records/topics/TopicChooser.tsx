import '#renderer/kit/fields/tick.css'
import './topics.css'
import { type CSSProperties, useMemo, useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { NewTopicDialog } from './NewTopicDialog.tsx'
import { TopicAbout } from './TopicAbout.tsx'
import { placesLine, type TopicChoice, topicChoices } from './topicRows.ts'
import { useTopics } from './topicsContext.ts'

interface TopicChooserProps {
  /** The path of the scope for which topics are chosen. */
  readonly at: string
  readonly onClose: () => void
}

export function TopicChooser({ at, onClose }: TopicChooserProps) {
  const { t } = useStrings()
  const access = useTopics()
  const { list, mayCreate, relate, nameOfScope } = access
  const [query, setQuery] = useState('')
  const [picked, pick] = useState<readonly string[]>([])
  const [pointed, point] = useState<string>()
  const [making, make] = useState(false)
  const rows = useMemo(() => topicChoices(access, { at, query, picked }), [access, at, query, picked])
  const matching = rows.filter(({ matched }) => matched)
  const about = rows.find(({ topic }) => topic.path === pointed) ?? matching[0]

  if (making) {
    return (
      <NewTopicDialog
        name={query.trim()}
        relevantTo={[at]}
        onDone={(made) => (made === undefined ? make(false) : onClose())}
      />
    )
  }

  function add() {
    // One after another: each is a write into a scope of its own.
    void picked.reduce(async (before, topic) => {
      await before
      await relate(topic, at)
    }, Promise.resolve())
    onClose()
  }

  return (
    <Dialog
      open
      steady
      size="l"
      title={t('topics.chooseTitle', { scope: nameOfScope(at) })}
      onClose={onClose}
      actions={{
        aside: [mayCreate && { label: t('topics.chooseNew'), onClick: () => make(true) }],
        cancel: { label: t('common.cancel'), onClick: onClose },
        outcome: {
          label:
            picked.length === 0
              ? t('topics.chooseAdd')
              : plural(t, { one: 'topics.chooseAddOne', other: 'topics.chooseAddOther' }, picked.length),
          disabled: picked.length === 0,
          onClick: add,
        },
      }}
    >
      <p>{t('topics.chooseIntro')}</p>
      <FindField autoFocus fill label={t('topics.chooseFind')} value={query} onChange={setQuery} />
      <small aria-live="polite">
        {t('topics.chooseShown', { shown: matching.length, count: list.length })}
      </small>
      <div className="topic-chooser">
        {rows.length === 0 ? (
          <p>{t('topics.chooseNone')}</p>
        ) : (
          <ul aria-label={t('topics.title')}>
            {rows.map((row) => (
              <ChoiceRow
                key={row.topic.path}
                row={row}
                picked={picked.includes(row.topic.path)}
                onToggle={(on) => pick(onOff(picked, row.topic.path, on))}
                onPoint={() => point(row.topic.path)}
              />
            ))}
          </ul>
        )}
        <section aria-live="polite">
          {about ? <TopicAbout topic={about.topic} /> : <p>{t('topics.chooseNothing')}</p>}
        </section>
      </div>
    </Dialog>
  )
}

interface ChoiceRowProps {
  readonly row: TopicChoice
  readonly picked: boolean
  readonly onToggle: (on: boolean) => void
  readonly onPoint: () => void
}

function ChoiceRow({ row, picked, onToggle, onPoint }: ChoiceRowProps) {
  const { t } = useStrings()
  const access = useTopics()
  const { topic, depth, state, matched } = row
  const words = stateWords(row, t)
  return (
    <li
      style={{ '--depth': depth } as CSSProperties}
      data-quiet={!matched || undefined}
      onPointerEnter={onPoint}
    >
      <label>
        <input
          type="checkbox"
          className="kit-tick"
          checked={picked || state === 'here' || state === 'with'}
          disabled={state !== 'free'}
          onFocus={onPoint}
          onChange={({ target }) => onToggle(target.checked)}
        />
        <span>
          <strong>{topic.name}</strong>
          {words && <small data-state=""> {words}</small>}
          {topic.description && <small>{topic.description}</small>}
          <small>{placesLine(access, topic, t)}</small>
        </span>
      </label>
    </li>
  )
}

function stateWords({ state, withName = '' }: TopicChoice, t: Translate): string | undefined {
  if (state === 'with') return t('topics.chooseWith', { name: withName })
  if (state === 'here') return t('topics.chooseHere')
  return state === 'readOnly' ? t('topics.chooseReadOnly') : undefined
}
