/*
 * Writes the elements and relations of a model into one JSON file, with descriptions on Markdown
 * pages beside it, and reads them back. On the way in, raw rows pass through `elementsIn` and
 * `relationsIn`, which drop what does not read and let each id stand once. `readModel` then joins
 * the pages to their elements and reports which files it used, whereas `modelListsFrom` reads the
 * JSON alone. Fields marked explicit live beside the elements in memory but inside their rows in
 * the file.
 */
import type { Element } from '#renderer/model/kinds/element.ts'
import type { PlatformArchetype, Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { idsAsNames } from './fileNameOf.ts'
import type { FilesByPath, FolderFile } from './folderFile.ts'
import { jsonRecordIn } from './jsonIn.ts'
import { DOCS_FOLDER, MODEL_FILE } from './layout.ts'
import { firstOfEach, ownId } from './lists/listForm.ts'
import { listOf } from './lists/readers.ts'
import { markdownBody, markdownFile } from './markdownFile.ts'
import { elementRow, relationRow } from './modelRows.ts'

export interface ModelLists {
  readonly elements: readonly Element[]
  readonly relations: readonly Relation[]
}

const descriptionFile = (element: string) => `${DOCS_FOLDER}/${element}.md`

/** The elements and relations, with a page of its own for each description whose element can name one. */
export function modelFiles({ elements, relations, explicitFields = {} }: StoredModel): readonly FolderFile[] {
  // Ids that cannot serve as file names are not in this set; their descriptions stay in the row.
  // Page and row must use the same test, or a description would be written twice or not at all.
  const named = idsAsNames(elements.map(({ id }) => id))
  // A Map finds only what was put in, so an id such as `constructor` does not hit an inherited
  // member.
  const explicit = new Map(Object.entries(explicitFields))
  const sorted = elements.toSorted((one, other) => byId(one.id, other.id))
  const pages = sorted.flatMap(({ id, description }) =>
    description !== undefined && named.has(id)
      ? [{ path: descriptionFile(id), text: markdownFile(description) }]
      : [],
  )
  const rows = sorted.map((element) => ({
    ...element,
    description: named.has(element.id) ? undefined : element.description,
    explicit: explicit.get(element.id),
  }))
  // Sorting by id keeps the text the same when only the order of the lists in memory changes.
  const lists = { elements: rows, relations: relations.toSorted((one, other) => byId(one.id, other.id)) }
  return [...pages, { path: MODEL_FILE, text: stableJson(lists) }]
}

/**
 * No file at all is not unreadable; only one that is there and holds no JSON record is.
 */
export function modelUnreadable(file: string | undefined): boolean {
  return file !== undefined && !jsonRecordIn(file)
}

/** The lists of a model without the pages of its descriptions; nothing where the file does not read. */
export function modelListsFrom(file: string | undefined): ModelLists | undefined {
  // A missing file gives empty lists, a damaged one undefined, so callers can tell the two apart.
  const model = file === undefined ? {} : jsonRecordIn(file)
  return model && { elements: elementsIn(model).map(({ element }) => element), relations: relationsIn(model) }
}

/** One row of a list, for telling whether it changed. */
export function modelRowFrom(file: string, list: 'elements' | 'relations', id: string): object | undefined {
  const lists = modelListsFrom(file)
  return lists?.[list].find((each) => each.id === id)
}

interface ReadModel {
  readonly lists: Pick<StoredModel, 'elements' | 'relations' | 'explicitFields'>
  readonly taken: readonly string[]
}

/** The elements with their descriptions, and the relations. A damaged model reads as an empty one that took no file. */
export function readModel(files: FilesByPath): ReadModel {
  const model = jsonRecordIn(files.get(MODEL_FILE)?.text)
  if (!model) return { lists: { elements: [], relations: [] }, taken: [] }

  // Grows below with each page that an element claims. A page without an element is not listed as
  // taken.
  const taken = [MODEL_FILE]
  const read = elementsIn(model)
  const elements = read.map(({ element }) => {
    const page = files.get(descriptionFile(element.id))
    // A page wins over a description in the row; without a page the row's own stays.
    if (page?.text === undefined) return element
    taken.push(page.path)
    return { ...element, description: markdownBody(page.text) }
  })
  const explicit = read.flatMap(({ element, explicit: said }) =>
    isPlainRecord(said) ? [[element.id, said] as const] : [],
  )
  return {
    lists: {
      elements,
      relations: relationsIn(model),
      ...(explicit.length > 0 && { explicitFields: Object.fromEntries(explicit) }),
    },
    taken,
  }
}

interface ReadElement {
  readonly element: Element
  readonly explicit: unknown
}

function elementsIn({ elements }: { readonly elements?: unknown }): readonly ReadElement[] {
  const read = listOf((row) => {
    if (!isPlainRecord(row)) return undefined
    // `elementRow` keeps fields it does not know, so these two must be taken out first or they
    // would end up on the element.
    const { explicit, platformCategory, ...said } = row
    const element = elementRow({ ...said, ...archetypeOf(said, platformCategory) })
    return element && { element, explicit }
  })
  return firstOfEach(read(elements) ?? [], ({ element }) => element.id)
}

function relationsIn({ relations }: { readonly relations?: unknown }): readonly Relation[] {
  return firstOfEach(listOf(relationRow)(relations) ?? [], ownId)
}

/** What a platform was sorted under before there were archetypes. */
const ARCHETYPE_OF_CATEGORY = new Map<unknown, PlatformArchetype>([
  ['datacenter', 'place'],
  ['hosting', 'place'],
  ['location', 'place'],
  ['place', 'place'],
  ['network', 'network'],
])

function archetypeOf({ kind, platformArchetype }: { readonly [field: string]: unknown }, category: unknown) {
  // The old category counts only for a platform without a textual archetype. 'hosting' then gives
  // 'place', and a category that is not in the map gives 'service'.
  if (kind !== 'platform' || isText(platformArchetype) || category === undefined) return {}
  return { platformArchetype: ARCHETYPE_OF_CATEGORY.get(category) ?? 'service' }
}
