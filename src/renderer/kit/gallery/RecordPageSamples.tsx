/*
 * Shows a record in its full page, in a preview and in a compact preview, and the parts that say
 * what comes next. The constants between the components are shared: the same steps, moves, text
 * and actions go into several samples, so changing one changes each sample that uses it. They stay
 * unexported, because the gallery takes each export for a component to draw.
 */
import { Button } from '../buttons/Button.tsx'
import { NextCard, NextStep } from '../recordPage/NextStep.tsx'
import { Preview, PreviewFact } from '../recordPage/Preview.tsx'
import { RecordActions } from '../recordPage/RecordActions.tsx'
import { RecordPage } from '../recordPage/RecordPage.tsx'
import { type Step, StepLadder } from '../recordPage/StepLadder.tsx'
import { SampleRows } from './SampleRows.tsx'

const ignore = () => {}
const STEPS: Step[] = [
  { id: 'proposed', label: 'Proposed', state: 'done' },
  { id: 'review', label: 'Under review', state: 'current' },
  { id: 'verdict', label: 'Verdict', state: 'todo' },
]
/**
 * Accept is primary and refused at once, with the reason as its text. The order matters:
 * PreviewOfRecord takes slice(0, 1), which leaves only Reject.
 */
const MOVES = [
  { label: 'Reject', onPress: ignore },
  { label: 'Accept', primary: true, refused: 'One signer has not answered.', onPress: ignore },
]
/**
 * One element used in many places. React allows this, as an element is only a description and each
 * place gets its own nodes.
 */
const TEXT = (
  <p style={{ maxWidth: 'var(--measure-reader)' }}>
    From 2027 every new meter sends a value each hour. That is 26 million values a day for the whole region.
    Today the supplier of the meters keeps them and we fetch one value a month for the bill.
  </p>
)
/**
 * Sections of one group stand next to each other: three under Record, then two under Standing. A
 * count of 0 is given for Comments, while Properties and Context have no count at all, so both
 * cases are covered. The map at the end gives each section the same body.
 */
const SECTIONS = [
  { id: 'properties', heading: 'Properties', group: 'Record' },
  { id: 'context', heading: 'Context', group: 'Record' },
  { id: 'options', heading: 'Options', group: 'Record', count: 3, aside: '3 weighed' },
  { id: 'signers', heading: 'Signers', group: 'Standing', count: 4 },
  { id: 'comments', heading: 'Comments', group: 'Standing', count: 0, folded: true },
].map((section) => ({ ...section, children: TEXT }))
const ACTIONS = (
  <RecordActions
    verbs={<Button variant="quiet">History</Button>}
    edit={{ onPress: ignore }}
    more={[{ label: 'Copy link', onSelect: ignore }]}
  />
)

/**
 * The fixed height of 100vh gives the page a bounded box to fill, as it would have inside a
 * window.
 */
export function RecordPages() {
  return (
    <div style={{ display: 'flex', height: '100vh' }}>
      <RecordPage
        back={{ label: 'Decisions', onPress: ignore }}
        code="ADR-0019"
        title="Hourly readings stay in our own store"
        onRename={ignore}
        actions={ACTIONS}
        status={<StepLadder steps={STEPS} />}
        next={<NextStep actions={MOVES} open={1} />}
        sections={SECTIONS}
      />
    </div>
  )
}

export function NextSteps() {
  return (
    <SampleRows title="Next steps">
      <NextCard question="Is the decision ready?" actions={MOVES} />
      <StepLadder steps={STEPS} orientation="down" />
      <NextStep question="Do you know why this happens?" actions={MOVES} />
    </SampleRows>
  )
}

/**
 * The current record b is the middle one of three, so it has a neighbour on either side. Both
 * previews spread this first and add their own props after it.
 */
const PREVIEW = {
  ids: ['a', 'b', 'c'],
  currentId: 'b',
  onSelect: ignore,
  title: 'Swap photos arrive without a meter number',
  listWord: 'observations',
  code: 'OB-0036',
}

export function PreviewOfRecord() {
  return (
    <Preview
      {...PREVIEW}
      kind="Observation"
      openFull={{ onPress: ignore }}
      actions={ACTIONS}
      next={<NextStep question="Do you know why this happens?" actions={MOVES.slice(0, 1)} />}
      facts={
        <>
          <PreviewFact label="Seen">11 times, last on 30 May 2026</PreviewFact>
          <PreviewFact label="Recorded by">Sanne Vroling</PreviewFact>
        </>
      }
    >
      {TEXT}
      {TEXT}
    </Preview>
  )
}

/**
 * The body is bare text and there are no actions or next step, which leaves the smallest preview
 * drawn here.
 */
export function PreviewCompact() {
  return (
    <Preview {...PREVIEW} size="compact" facts={<PreviewFact label="Seen">11 times</PreviewFact>}>
      Nobody knows the number.
    </Preview>
  )
}
