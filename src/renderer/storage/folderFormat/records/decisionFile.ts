import type { Decision, Signer } from '#renderer/model/kinds/decision.ts'
import { byId } from '#shared/order.ts'
import { DECISION_STATUSES } from '#shared/vocabulary.ts'

import { fileNamesOf, idOfFileName } from '../fileNameOf.ts'
import {
  type Row,
  type RowToWrite,
  frontMatterPerson,
  frontMatterRows,
  frontMatterString,
  frontMatterWord,
  personFrontMatter,
} from '../frontMatter.ts'
import { DECISIONS_FOLDER } from '../layout.ts'
import { headedRecord, headedText } from './headedRecord.ts'
import { idRows, idsIn, textsIn } from './recordFields.ts'
import { type RecordForm, byNumber, numberedPaths } from './recordForm.ts'

export const DECISION_FORM: RecordForm<Decision> = {
  holds: (path) => path.startsWith(`${DECISIONS_FOLDER}/`),
  read: adrFromFile,
  write: adrFileText,
  paths(decisions) {
    const folders = fileNamesOf(decisions.flatMap(({ subjectId }) => subjectId || []))
    return numberedPaths(decisions, ({ subjectId }) =>
      subjectId ? `${DECISIONS_FOLDER}/${folders.get(subjectId)}` : DECISIONS_FOLDER,
    )
  },
  order: (one, other) => byId(one.subjectId ?? '', other.subjectId ?? '') || byNumber(one, other),
}

function adrFileText(decision: Decision): string {
  const { id, number, status, date, subjectId, supersededBy, chooses, supersedes, reason } = decision
  return headedText('ADR', decision, {
    id,
    number,
    status,
    date,
    subjectId,
    supersededBy,
    choosesEvaluation: chooses?.evaluation,
    choosesOption: chooses?.option,
    supersedes: idRows(supersedes),
    ...personFrontMatter('proposedBy', decision.proposedBy),
    proposedAs: decision.proposedAs,
    reason,
    signers: signerRows(decision.signers),
  })
}

/** Reads a decision; nothing where its status is none that a decision can have. */
export function adrFromFile(text: string, path: string): Decision | undefined {
  const read = headedRecord(text, path)
  const status = read && frontMatterWord(read.fields, 'status', DECISION_STATUSES)
  if (!read || !status) return undefined

  const { fields, number, title, body } = read
  const said = textsIn(fields, ['subjectId', 'applicationId', 'supersededBy', 'reason', 'proposedAs'])
  const subjectId = said.subjectId ?? said.applicationId ?? subjectInPath(path)
  const { choosesEvaluation, choosesOption } = textsIn(fields, ['choosesEvaluation', 'choosesOption'])
  const supersedes = idsIn(fields, 'supersedes')
  const proposedBy = frontMatterPerson(fields, 'proposedBy')
  return {
    id: read.id ?? ['adr', ...(subjectId ? [subjectId] : []), number].join('-'),
    number,
    title,
    status,
    date: frontMatterString(fields, 'date') ?? '',
    body,
    ...(subjectId && { subjectId }),
    ...(supersedes.length > 0 && { supersedes }),
    ...(said.supersededBy && { supersededBy: said.supersededBy }),
    ...(said.reason && { reason: said.reason }),
    ...(proposedBy && { proposedBy }),
    ...(typeof proposedBy === 'object' && said.proposedAs && { proposedAs: said.proposedAs }),
    signers: signersFrom(frontMatterRows(fields, 'signers')),
    ...(choosesEvaluation &&
      choosesOption && { chooses: { evaluation: choosesEvaluation, option: choosesOption } }),
  }
}

function subjectInPath(path: string): string | undefined {
  const [, folder, file] = path.split('/')
  return folder === undefined || file === undefined ? undefined : (idOfFileName(folder) ?? folder)
}

function signerRows(signers: readonly Signer[]): RowToWrite[] {
  return signers.map(({ name, signedAs, role, verdict, signedAt }) => ({
    ...personFrontMatter('name', name),
    signedAs,
    role,
    verdict,
    signedAt,
  }))
}

function signersFrom(rows: readonly Row[]): Signer[] {
  return rows.flatMap((row) => {
    const name = frontMatterPerson(row, 'name')
    const { signedAs, ...said } = textsIn(row, ['signedAs', 'role', 'signedAt'])
    const verdict = frontMatterWord(row, 'verdict', ['approved', 'rejected'])
    if (!name) return []
    return [
      {
        name,
        ...said,
        ...(typeof name === 'object' && signedAs && { signedAs }),
        ...(verdict && { verdict }),
      },
    ]
  })
}

/** The decisions without the names under which people signed them, for copies that go without names. */
export function withoutSignedNames(decisions: readonly Decision[]): readonly Decision[] {
  return decisions.map((decision) => {
    const isNamed =
      decision.proposedAs !== undefined || decision.signers.some((signer) => signer.signedAs !== undefined)
    if (!isNamed) return decision
    const { proposedAs: _proposedAs, ...rest } = decision
    return { ...rest, signers: decision.signers.map(({ signedAs: _signedAs, ...signer }) => signer) }
  })
}
