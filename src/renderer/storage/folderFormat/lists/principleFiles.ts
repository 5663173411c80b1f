/*
 * Turns principles into Markdown files and back, and reads the rows of the list of principle
 * groups. Everything but the statement goes into the front matter; the statement is the body below
 * it. `principleFileText` and `principleFromFile` mirror each other, so a field added to one needs
 * its counterpart in the other or it is lost on the next write. Reading is lenient about optional
 * parts, which fall back or drop out, but strict about identity: without an id, a title and a
 * number the file yields nothing.
 */
import {
  type Aspect,
  type Principle,
  type PrincipleGroup,
  type PrincipleRelation,
  type Sharpening,
} from '#renderer/model/kinds/principle.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import {
  ASPECT_NATURES,
  PRINCIPLE_REGIMES,
  PRINCIPLE_RELATION_KINDS,
  PRINCIPLE_STATUSES,
} from '#shared/vocabulary.ts'

import {
  type Fields,
  frontMatterNumber,
  frontMatterRows,
  frontMatterString,
  frontMatterText,
  frontMatterWord,
  readFrontMatter,
} from '../frontMatter.ts'
import { PRINCIPLES_FOLDER, PRINCIPLE_GROUPS_FILE, isPrinciplePath } from '../layout.ts'
import { markdownBody, markdownFile } from '../markdownFile.ts'
import { textsIn } from '../records/recordFields.ts'
import { type RecordForm, byNumber, numberedPaths } from '../records/recordForm.ts'
import { type ListForm, ownId } from './listForm.ts'
import { rowOf, saidText } from './readers.ts'

export const PRINCIPLE_FORM: RecordForm<Principle> = {
  holds: isPrinciplePath,
  read: principleFromFile,
  write: principleFileText,
  // All principles lie in one folder, so the folder does not depend on the principle.
  paths: (principles) => numberedPaths(principles, () => PRINCIPLES_FOLDER),
  order: byNumber,
}

function principleFileText(principle: Principle): string {
  const { id, number, title, regime, status, question, acceptedOn, lastAspect, relations } = principle
  // Front matter rows are flat: the `to` of a relation is split into `scope` and `id` here, and
  // `relationsIn` puts it together again.
  const fields = {
    id,
    number,
    title,
    regime,
    status,
    question,
    acceptedOn,
    groups: joined(principle.groups),
    keywords: joined(principle.keywords),
    lastAspect,
    aspects: principle.aspects.map((aspect) => ({
      id: aspect.id,
      number: aspect.number,
      nature: aspect.nature,
      text: aspect.text,
      signal: aspect.signal,
      steering: aspect.steering,
    })),
    rationale: principle.rationale,
    implications: principle.implications,
    relations: relations?.map(({ kind, to }) => ({ kind, scope: to.scope, id: to.id })),
    sharpened: principle.sharpened?.map(({ on, note }) => ({ on, note })),
    mergedInto: principle.mergedInto,
  }
  // The newline after the front matter is the one that `principleFromFile` strips from the start
  // of the body.
  return `${frontMatterText(fields)}\n${markdownFile(principle.statement)}`
}

/** Reads a principle; nothing where it has no id, number or title. */
export function principleFromFile(file: string): Principle | undefined {
  const { fields, body, isHalfMerged } = readFrontMatter(file)
  const { id, title } = textsIn(fields, ['id', 'title'])
  // A missing number becomes 0, which `isNumbering` refuses, since numbers start at 1.
  const number = frontMatterNumber(fields, 'number') ?? 0
  if (isHalfMerged || !id || !title?.trim() || !isNumbering(number)) return undefined

  const keywords = apart(frontMatterString(fields, 'keywords'))
  const aspects = aspectsIn(fields)
  const relations = relationsIn(fields)
  const sharpened = sharpenedIn(fields)
  const said = textsIn(fields, ['rationale', 'implications', 'question', 'acceptedOn', 'mergedInto'])
  // Blank texts and empty lists are left out rather than set. `lastAspect` is never below the
  // highest number in use: a stored 3 with aspects 1 and 5 gives 5, while a stored 7 stays 7.
  return {
    id,
    number,
    title,
    statement: markdownBody(body.replace(/^\n/, '')),
    ...Object.fromEntries(Object.entries(said).filter(([, text]) => text.trim() !== '')),
    ...(keywords.length > 0 && { keywords }),
    aspects,
    lastAspect: Math.max(
      frontMatterNumber(fields, 'lastAspect') ?? 0,
      ...aspects.map((aspect) => aspect.number),
    ),
    groups: apart(frontMatterString(fields, 'groups')),
    regime: frontMatterWord(fields, 'regime', PRINCIPLE_REGIMES) ?? 'flexible',
    status: frontMatterWord(fields, 'status', PRINCIPLE_STATUSES) ?? 'candidate',
    ...(relations.length > 0 && { relations }),
    ...(sharpened.length > 0 && { sharpened }),
  }
}

const isNumbering = (number: number) => Number.isInteger(number) && number >= 1

function aspectsIn(fields: Fields): Aspect[] {
  // A row without id, text or a whole number from 1 is dropped alone, and the others stay. An
  // unknown nature reads as 'design'.
  return frontMatterRows(fields, 'aspects').flatMap((row) => {
    const { id, text, ...said } = textsIn(row, ['id', 'text', 'signal', 'steering'])
    const number = frontMatterNumber(row, 'number') ?? 0
    if (!id || !text || !isNumbering(number)) return []
    return [{ id, number, text, nature: frontMatterWord(row, 'nature', ASPECT_NATURES) ?? 'design', ...said }]
  })
}

function relationsIn(fields: Fields): PrincipleRelation[] {
  return frontMatterRows(fields, 'relations').flatMap((row) => {
    // A relation of an unknown kind is dropped, as there is no fallback for it. One without a
    // scope points into the root scope.
    const kind = frontMatterWord(row, 'kind', PRINCIPLE_RELATION_KINDS)
    const { scope = ROOT_SCOPE, id } = textsIn(row, ['scope', 'id'])
    return kind && id ? [{ kind, to: { scope, id } }] : []
  })
}

function sharpenedIn(fields: Fields): Sharpening[] {
  return frontMatterRows(fields, 'sharpened').flatMap((row) => {
    // Either half is enough to keep a row; the other one is then an empty text.
    const { on = '', note = '' } = textsIn(row, ['on', 'note'])
    return on || note ? [{ on, note }] : []
  })
}

const SEPARATOR = ', '

/** Several texts on one line. A comma inside one of them is written so that it does not end it. */
function joined(texts: readonly string[] = []): string | undefined {
  // Backslashes are escaped along with commas, or a text ending in one would swallow the
  // separator. ['a,b', 'c'] becomes `a\,b, c`; an empty list gives undefined.
  return texts.map((text) => text.replaceAll(/[\\,]/g, String.raw`\$&`)).join(SEPARATOR) || undefined
}

function apart(line = ''): string[] {
  // Each match runs up to a comma that has no backslash before it, so `a\,b, c` splits into `a\,b`
  // and ` c`. Escapes are undone only after the split, which gives 'a,b' and 'c'.
  return (line.match(/(?:\\.|[^\\,])+/gs) ?? [])
    .map((text) => text.trim().replaceAll(/\\(.)/gs, '$1'))
    .filter((text) => text !== '')
}

export const PRINCIPLE_GROUP_LIST: ListForm<PrincipleGroup> = {
  path: PRINCIPLE_GROUPS_FILE,
  read: rowOf<PrincipleGroup>(
    {
      // Id and name are trimmed, and a blank one counts as missing, which drops the group. A
      // description keeps its outer spaces.
      id: (value) => saidText(value)?.trim(),
      name: (value) => saidText(value)?.trim(),
      description: saidText,
    },
    ['id', 'name'],
  ),
  idOf: ownId,
}
