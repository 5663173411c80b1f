import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { PanelLink } from '#renderer/kit/panels/PanelLink.tsx'
import { PanelSection } from '#renderer/kit/panels/PanelSection.tsx'
import type { Translate } from '#shared/words/interpolate.ts'

import type { RecordAbout, RecordsAbout } from './inspectorArguments.ts'

const WORDS = {
  decisions: {
    title: 'inspector.decisionsAbout',
    none: 'inspector.noDecisionsAbout',
    guide: 'record.decisionsAbout',
  },
  observations: {
    title: 'inspector.observationsOn',
    none: 'inspector.noObservationsOn',
    guide: 'record.observationsOn',
  },
} as const

type AboutKind = keyof typeof WORDS

interface AboutProps {
  readonly records: RecordsAbout
  readonly onOpen: (record: RecordAbout) => void
}

/** The decisions and the observations about an element. */
export function AboutSections(about: AboutProps) {
  const { t } = useStrings()
  return (['decisions', 'observations'] as const).map((kind) => (
    <PanelSection key={kind} title={t(WORDS[kind].title)} aside={about.records[kind].length || undefined}>
      <AboutList {...about} kind={kind} />
    </PanelSection>
  ))
}

export function AboutList({ kind, records, onOpen }: AboutProps & { readonly kind: AboutKind }) {
  const { t } = useStrings()
  const rows = records[kind]
  const scope = reach(kind, records, t)
  return (
    <div className="bk-about" data-guide={WORDS[kind].guide}>
      {rows.length === 0 && <FieldText>{t(WORDS[kind].none)}</FieldText>}
      {rows.map((row) => (
        <PanelLink key={`${row.scope ?? ''} ${row.id}`} onPress={() => onOpen(row)}>
          <span data-tone={row.tone}>{row.status}</span> {row.label} {row.title}
          {row.where && ` · ${row.where}`}
        </PanelLink>
      ))}
      {scope && <FieldText>{scope}</FieldText>}
    </div>
  )
}

export function aboutHeading(kind: AboutKind, records: RecordsAbout, t: Translate): string {
  return t('inspector.aboutCount', { name: t(WORDS[kind].title), count: records[kind].length })
}

/** Says from where the records were read, when that is not the whole organisation. */
function reach(kind: AboutKind, records: RecordsAbout, t: Translate): string | undefined {
  if (kind === 'decisions') return t('inspector.decisionsHere')
  return records.observationsAcross ? undefined : t('inspector.observationsHere')
}
