import '../inspectors.css'
import { present } from '#renderer/kit/propertyRows/inspectorRow.ts'
import { RowSet } from '#renderer/kit/propertyRows/RowSet.tsx'
import { type RecordSection } from '#renderer/kit/recordPage/recordSections.ts'
import { CitationsSection, CommentThread } from '#renderer/lazyParts.ts'
import { BlockFacts } from '#renderer/records/buildingBlocks/BlockFacts.tsx'
import { RecordChanges } from '#renderer/records/changes/RecordChanges.tsx'
import { DefinedElsewhere } from '#renderer/records/scopeFields/DefinedElsewhere.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import { AboutList, aboutHeading } from '../element/AboutSections.tsx'
import { aspectRows, DerivedPlatform } from '../element/aspectRows.tsx'
import { insideRows } from '../element/insideRows.tsx'
import type { ElementInspectorProps } from '../element/inspectorArguments.ts'
import { runsOnRows } from '../element/leverageRows.tsx'
import { plansRow, recordRows } from '../element/ownFieldRows.tsx'
import { propertiesRows } from '../element/propertyRows.tsx'
import { type RowsContext, useCtx } from '../element/rowsContext.ts'
import { LinesToNowhere } from './LinesToNowhere.tsx'
import { linesRow, placedRow, viewsRow } from './standingRows.tsx'

/** What the record of an element says, as its page is handed it. */
export interface ElementRecord extends ElementInspectorProps {
  /** Shows the record of another element. */
  readonly onShowRecord: ((elementId: string) => void) | undefined
}

/** All that a record says beside its text, section by section. */
export function elementSections(record: ElementRecord, t: Translate): readonly RecordSection[] {
  const { element, records } = record
  const about = records?.about(element.id)
  const section = (id: keyof typeof BODIES, heading: string): RecordSection => ({
    id,
    heading,
    children: <SectionBody record={record} of={id} />,
  })
  return [
    section('properties', t('inspector.properties')),
    section('record', t('record.title')),
    ...(element.kind === 'application' ? [section('aspects', t('section.operationalAspects'))] : []),
    section('connected', t('inspector.connected')),
    ...(about
      ? [
          section('decisions', aboutHeading('decisions', about, t)),
          section('observations', aboutHeading('observations', about, t)),
        ]
      : []),
    section('principles', t('inspector.principles')),
    section('comments', t('inspector.comments')),
  ]
}

interface BodyProps {
  readonly ctx: RowsContext
  readonly record: ElementRecord
}

const BODIES = {
  properties: Properties,
  record: ({ ctx }: BodyProps) => <Rows ctx={ctx} rows={recordRows(ctx)} />,
  aspects: ({ ctx }: BodyProps) => (
    <Rows ctx={ctx} rows={aspectRows(ctx)} after={<DerivedPlatform ctx={ctx} />} />
  ),
  connected: Connected,
  decisions: ({ record }: BodyProps) => <About record={record} kind="decisions" />,
  observations: ({ record }: BodyProps) => <About record={record} kind="observations" />,
  principles: ({ record: { element, readOnly } }: BodyProps) => (
    <CitationsSection
      about={{ kind: 'element', id: element.id }}
      subject={`${element.name}\n${element.description ?? ''}`}
      readOnly={readOnly}
      headed={false}
    />
  ),
  comments: ({ record }: BodyProps) => (
    <CommentThread about={{ kind: 'element', id: record.element.id }} headed={false} />
  ),
} as const

function SectionBody({ record, of }: { readonly record: ElementRecord; readonly of: keyof typeof BODIES }) {
  const ctx = useCtx(record, 'record')
  const Body = BODIES[of]
  return <Body ctx={ctx} record={record} />
}

function Rows({
  ctx: { surface, field },
  ...set
}: Pick<Parameters<typeof RowSet>[0], 'after' | 'rows'> & Pick<BodyProps, 'ctx'>) {
  return <RowSet {...set} surface={surface} readOnly={field.readOnly} />
}

function Properties({ ctx, record }: BodyProps) {
  return (
    <>
      {record.owned && (
        <p className="bk-owner">
          <DefinedElsewhere owner={record.owned} readOnly={record.readOnly} />
        </p>
      )}
      <BlockFacts element={record.element} />
      {record.unitSection?.section}
      <Rows ctx={ctx} rows={present([...propertiesRows(ctx), placedRow(ctx), ...runsOnRows(ctx)])} />
    </>
  )
}

function Connected({ ctx, record }: BodyProps) {
  const rows = [plansRow(ctx), linesRow(ctx, record.onShowRecord), viewsRow(ctx), ...insideRows(ctx)]
  return (
    <>
      <LinesToNowhere {...record} elementId={record.element.id} />
      <Rows ctx={ctx} rows={present(rows)} />
      <RecordChanges about={{ kind: 'element', id: record.element.id }} first="added" />
    </>
  )
}

function About({
  record,
  kind,
}: Pick<BodyProps, 'record'> & { readonly kind: 'decisions' | 'observations' }) {
  const { element, records } = record
  return records && <AboutList kind={kind} records={records.about(element.id)} onOpen={records.onOpen} />
}
