import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import { isBright } from '#renderer/model/analysis/observationStates.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'

import { nodeKey } from '../analysis/recordKeys.ts'
import { changeIn, type ChangeWork } from '../commitWork.ts'
import { type AnalysisRead, type RecordWords, useReader } from '../readers/readerContext.ts'
import { KnownAnswers } from './KnownAnswers.tsx'
import { NewAnswer } from './NewAnswer.tsx'
import { candidatesFor, listsAsked, type WhyAsk } from './whyAsk.ts'

interface WhyLadderProps {
  readonly ask: WhyAsk
  /** Asks why of the answer. */
  readonly onNext: (ask: WhyAsk) => void
  readonly onSelect: (key: string) => void
  readonly onClose: () => void
}

/** Asks why, again and again, until nothing lies behind the answer. Each question has a ladder of its own. */
export function WhyLadder({ ask, onNext, onSelect, onClose }: WhyLadderProps) {
  const reader = useReader()
  const { t } = reader
  const { scope } = ask
  const lists = listsAsked(ask, reader)
  const cause = ask.mode === 'deeper' ? lists.causes.find(({ id }) => id === ask.ids[0]) : undefined
  const isRoot = cause !== undefined && isRootCause(cause)
  // Nothing lies behind a root cause. Where it became one only now, what is half written stays.
  const [beganAtRoot] = useState(isRoot)
  const isEnd = beganAtRoot && isRoot
  /** How strongly the picked cause is to explain; absent while the person writes. */
  const [picking, pickWith] = useState<CauseStrength | undefined>(ask.existing ? 'normal' : undefined)
  const { working, land } = useLanding()

  const answer = (id: string, ends: boolean, change: ChangeWork) =>
    land(
      () => changeIn(reader, scope, change),
      () => {
        if (!ends) return onNext({ mode: 'deeper', ids: [id], scope })
        onClose()
        onSelect(nodeKey(id, scope))
      },
    )
  const given = { ask, candidates: candidatesFor(lists.causes, ask), working, answer }
  return (
    <Panel
      wide
      kind={cause ? causeLabel(cause) : t('observation.ladderKind')}
      name={questionOf(ask, reader)}
      onClose={onClose}
    >
      <p className="obs-asked">{askedAbout(ask, reader)}</p>
      {isEnd && <FieldText>{t('observation.rootNote')}</FieldText>}
      {isEnd && scope === undefined && (
        <Button
          variant="primary"
          onClick={() => {
            onClose()
            reader.ask.propose(cause.id)
          }}
        >
          {t('observation.actSolution')}
        </Button>
      )}
      {/* What is half written stays while somebody looks at the known causes. */}
      {!isEnd && (
        <div hidden={picking !== undefined}>
          <NewAnswer
            {...given}
            cause={cause}
            endHere={(toggle) => land(toggle, onClose)}
            onPick={pickWith}
            onClose={onClose}
          />
        </div>
      )}
      {!isEnd && picking && (
        <KnownAnswers {...given} strength={picking} onWrite={() => pickWith(undefined)} onClose={onClose} />
      )}
    </Panel>
  )
}

function questionOf(ask: WhyAsk, reader: AnalysisRead & RecordWords): string {
  const { t } = reader
  const { mode, ids } = ask
  if (mode === 'deeper') return t('observation.andWhy')

  const seen = listsAsked(ask, reader).observations.filter(({ id }) => ids.includes(id))
  const isAllBright = seen.length > 0 && seen.every(isBright)
  const count = ids.length
  if (count === 1) return t(isAllBright ? 'observation.askWhyBright' : 'observation.askWhy')
  return t(isAllBright ? 'observation.askWhyBrightMany' : 'observation.askWhyMany', { count })
}

function askedAbout(ask: WhyAsk, reader: AnalysisRead & RecordWords): string | undefined {
  const { ids, scope } = ask
  if (ids.length > 1) {
    const name = reader.nameOfScope(scope ?? reader.here)
    return reader.t('observation.ladderGroup', { count: ids.length, scope: name })
  }
  const { observations, causes } = listsAsked(ask, reader)
  return [...observations, ...causes].find(({ id }) => id === ids[0])?.title
}
