/*
 * Shows one held record in three frames: over its list, beside the picture, or on the whole page.
 * Each frame asks `recordViewOf` for the record's view, gives its bar to `BarButtons` and its next
 * step to `nextOf`, and leaves the text of the record to `RecordBody`. The frames differ in their
 * surroundings: the preview walks through the keys of the list and adds facts about an
 * observation, while the panel has a width that can be dragged.
 */
import { Panel } from '#renderer/kit/panels/Panel.tsx'
import { SeamResizer } from '#renderer/kit/panels/SeamResizer.tsx'
import { NextStep } from '#renderer/kit/recordPage/NextStep.tsx'
import { Preview, PreviewFact } from '#renderer/kit/recordPage/Preview.tsx'
import { RecordPage } from '#renderer/kit/recordPage/RecordPage.tsx'
import { StepLadder } from '#renderer/kit/recordPage/StepLadder.tsx'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { useSeamWidthsOf } from '#renderer/shell/preferences/useSeamWidth.ts'

import type { Stage } from '../opening/stageLanding.ts'
import { observationFacts } from '../readers/observation/observationFacts.tsx'
import { useReader } from '../readers/readerContext.ts'
import { RecordBody } from '../readers/RecordBody.tsx'
import { recordCode } from '../readers/recordNames.ts'
import { type HeldOf, type HeldRecord, keyOf } from '../readers/selectedRecord.ts'
import { BarButtons } from './BarButtons.tsx'
import { standingSteps } from './recordStanding.ts'
import { type RecordView, recordViewOf } from './recordView.ts'

interface FrameProps {
  readonly held: HeldRecord
}

/**
 * These keys have the form that `keyOf` gives, because the preview finds its place among them by
 * the key of the held record. Bare record ids would not do.
 */
interface PreviewProps extends FrameProps {
  /** The keys of all that the list shows. */
  readonly ids: readonly string[]
  readonly onSelect: (key: string | undefined) => void
  readonly onFull: () => void
}

/** Reads a record over its list. */
export function RecordPreview({ held, ids, onSelect, onFull }: PreviewProps) {
  const reader = useReader()
  const { t } = reader
  // One view feeds both the actions and the next step. A step that moved into the question is
  // missing from the bar, so a frame that draws only one of the two would lose it.
  const view = recordViewOf(held, reader)
  return (
    <Preview
      ids={ids}
      currentId={keyOf(held)}
      onSelect={onSelect}
      kind={t(kindWord(held))}
      title={held.record.title}
      code={recordCode(held)}
      listWord={t('observation.listWord')}
      openFull={{ label: t('observation.openFull'), onPress: onFull }}
      actions={<BarButtons held={held} view={view} />}
      next={nextOf(view)}
      facts={held.kind === 'observation' ? <ObservationAside held={held} /> : undefined}
      dataGuide="observations.preview"
    >
      <RecordBody held={held} part="preview" />
    </Preview>
  )
}

/**
 * Puts the facts of an observation above the ladder that shows how far it has come. A fact without
 * a value shows a dash, but an empty string stays empty, since `??` catches only null and
 * undefined. The labels serve as keys, so two facts must not share one.
 */
function ObservationAside({ held }: { readonly held: HeldOf<'observation'> }) {
  const reader = useReader()
  const names = usePersonNames()
  const { t } = reader
  return (
    <>
      {observationFacts(held, reader, names).map(({ label, value, testId }) => (
        <PreviewFact key={label} label={label}>
          <span data-testid={testId}>{value ?? '—'}</span>
        </PreviewFact>
      ))}
      <PreviewFact label={t('observation.whereItStands')}>
        <StepLadder steps={standingSteps(held, reader)} orientation="down" />
      </PreviewFact>
    </>
  )
}

interface PanelProps extends FrameProps {
  /** Each stage keeps a width of its own. */
  readonly stage: Stage
  readonly onClose: () => void
}

/** In pixels. */
const WIDTH = { min: 320, usual: 480, max: 900 }

/** Reads a record beside the picture. */
export function RecordPanel({ held, stage, onClose }: PanelProps) {
  const reader = useReader()
  const { usual } = WIDTH
  // Two widths are kept under one name, and 480 pixels is the usual one for both.
  const [widths, setWidth] = useSeamWidthsOf('observations.reader', { analysis: usual, solutions: usual })
  // Only `solutions` has a width apart. A record read at `register` or `results` takes the width
  // of `analysis`, and dragging the seam there changes that one too.
  const of = stage === 'solutions' ? 'solutions' : 'analysis'
  const view = recordViewOf(held, reader)
  return (
    <>
      <SeamResizer
        orientation="vertical"
        region="after"
        value={widths[of]}
        min={WIDTH.min}
        max={WIDTH.max}
        defaultValue={usual}
        onChange={(width) => setWidth(of, width)}
        label={reader.t('observation.resizeReader')}
      />
      <Panel
        kind={`${recordCode(held)} · ${reader.t(kindWord(held))}`}
        name={held.record.title}
        width={widths[of]}
        actions={<BarButtons held={held} view={view} />}
        status={nextOf(view)}
        onClose={onClose}
      >
        <RecordBody held={held} part="full" />
      </Panel>
    </>
  )
}

interface FullProps extends FrameProps {
  readonly backLabel: string
  readonly onBack: () => void
}

/** Reads a record on the whole page. */
export function RecordFull({ held, backLabel, onBack }: FullProps) {
  const reader = useReader()
  const view = recordViewOf(held, reader)
  return (
    <RecordPage
      back={{ label: backLabel, onPress: onBack }}
      code={recordCode(held)}
      title={held.record.title}
      actions={<BarButtons held={held} view={view} />}
      next={nextOf(view)}
      sections={[
        {
          id: 'record',
          heading: reader.t('observation.fullRecord'),
          headless: true,
          children: <RecordBody held={held} part="full" />,
        },
      ]}
    />
  )
}

/**
 * Passes `undefined` on where the view has no next step, so the frame is given no element at all.
 */
const nextOf = ({ next }: RecordView) => next && <NextStep {...next} />

/**
 * Gives the key of a word, not the word itself, so callers put it through `t`. A cause changes its
 * word once it counts as a root. There is no default case: when a new kind of record is added,
 * TypeScript can point out that it is missing here.
 */
function kindWord(held: HeldRecord): string {
  switch (held.kind) {
    case 'cause':
      return isRootCause(held.record) ? 'observation.rootCause' : 'observation.kindCause'
    case 'experiment':
      return 'solution.kindExperiment'
    case 'observation':
      return 'observation.kindObservation'
    case 'solution':
      return 'solution.kindSolution'
  }
}
