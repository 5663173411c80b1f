import type { Translate } from '#shared/words/interpolate.ts'

/** The documentation of an element, to be filled in: a table of facts, and its sections. */
export function documentTemplate(t: Translate): string {
  const facts = [
    t('doc.owner'),
    t('doc.criticality'),
    t('doc.users'),
    t('doc.dataClassification'),
    t('doc.lastReviewed'),
  ]
  const sections = [
    t('doc.purpose'),
    t('doc.keyFunctions'),
    t('doc.interfaces'),
    t('doc.data'),
    t('doc.operations'),
    t('doc.decisions'),
  ]
  return [
    row(t('doc.shortDescription')),
    '|---|---|\n',
    ...facts.map(row),
    '\n',
    sections.map((title) => `## ${title}\n`).join('\n\n'),
  ].join('')
}

const row = (label: string) => `| ${label} | |\n`
