import { type IndexedModel, indexedModel } from '#renderer/model/repositories/indexedModel.ts'

import {
  DECISIONS_FOLDER,
  DIAGRAMS_FOLDER,
  DOCS_FOLDER,
  IMAGES_FOLDER,
  isThreadPath,
  LOGOS_FOLDER,
  MODEL_FILE,
} from '../../folderFormat/layout.ts'
import { markdownBody } from '../../folderFormat/markdownFile.ts'
import { modelListsFrom } from '../../folderFormat/modelFile.ts'
import { openScopeFolder } from '../../folderFormat/openScopeFolder.ts'
import { folderAt, stampOf } from '../handles/folderFiles.ts'
import {
  filesOfScope,
  type HeaderVisit,
  type ReadFile,
  readFiles,
  type ScopesFolder,
  scopesUnder,
} from './scopeReading.ts'

export interface ScopeModel {
  readonly path: string
  readonly model: IndexedModel
}

/** By path: each scope as it was last read, with a print of the files that said so. */
export type ScopesRead = Map<string, { readonly files: string; readonly scope: ScopeModel }>

/** What is long, and what only the open scope shows. */
const PASSED_OVER = [DECISIONS_FOLDER, DIAGRAMS_FOLDER, DOCS_FOLDER, IMAGES_FOLDER, LOGOS_FOLDER]

/** Some disks tell the time by two seconds: a file just written may change again and not show it. */
const TICK = 2_000

/**
 * What the index tells of every scope; one whose files are as they were `before` is the very same object. It fails
 * where a folder that `held` scopes will not list: less would claim that they are gone.
 */
export async function modelsIn(
  from: ScopesFolder,
  held: (path: string) => boolean,
  before: ScopesRead,
): Promise<ScopeModel[]> {
  const visits = await scopesUnder(from, (what, path, cause) => {
    if (what === 'listing' && held(path)) throw cause
    from.say(what === 'listing' ? 'a folder of the tree' : 'a scope header', cause)
  })
  const models = await Promise.all(visits.map((visit) => modelOf(from, visit, before)))
  return models.filter((model) => model !== undefined)
}

/** Nothing where the model would not read, which is no empty model. */
async function modelOf(
  from: ScopesFolder,
  { folder, path }: HeaderVisit,
  before: ScopesRead,
): Promise<ScopeModel | undefined> {
  const entries = await filesOfScope(from, folder)
  const isIn = (held: string, top: string) => held.startsWith(`${top}/`)
  const wanted = entries.filter((entry) => !PASSED_OVER.some((top) => isIn(entry.path, top)))
  const decisionCount = entries.filter((entry) => isIn(entry.path, DECISIONS_FOLDER)).length
  const stamps = await Promise.all(
    wanted.map(async ({ path: file, handle }) => ({ path: file, ...(await stampOf(handle)) })),
  )
  const known = before.get(path)
  if (known?.files === printOf(stamps, decisionCount)) return known.scope

  const { files, failed } = await readFiles(from, wanted)
  const model = files.find((file) => file.path === MODEL_FILE)
  const scope = model && modelListsFrom(model.text) && openScopeFolder(files, path, failed)
  if (!scope) return undefined

  const read = {
    path,
    model: {
      ...indexedModel(scope.model),
      ...(decisionCount > 0 && { decisionCount }),
      ...(scope.unreadable?.some((file) => !isThreadPath(file)) && { isPart: true as const }),
    },
  }
  // By the files as they were read: they may have changed since they were listed.
  const isKnown = failed.length === 0 && files.every(({ lastModified }) => lastModified < Date.now() - TICK)
  if (isKnown) before.set(path, { files: printOf(files, decisionCount), scope: read })
  return read
}

const printOf = (files: readonly Partial<ReadFile>[], decisionCount: number) =>
  JSON.stringify([decisionCount, ...files.map(({ path, size, lastModified }) => [path, size, lastModified])])

/** The descriptions of a scope's elements by their ids; nothing where its model would not read. */
export async function descriptionsIn(
  from: ScopesFolder,
  path: string,
): Promise<ReadonlyMap<string, string> | undefined> {
  const folder = await folderAt(from.root, path)
  if (!folder) return undefined
  const entries = await filesOfScope(from, folder)
  const isPage = (held: string) => held.startsWith(`${DOCS_FOLDER}/`)
  const { files } = await readFiles(
    from,
    entries.filter((entry) => entry.path === MODEL_FILE || isPage(entry.path)),
  )
  const model = files.find((file) => file.path === MODEL_FILE)
  const lists = model && modelListsFrom(model.text)
  if (!lists) return undefined

  const inRows = lists.elements.flatMap(({ id, description }) =>
    description === undefined ? [] : [[id, description] as const],
  )
  const pages = files.flatMap((file) =>
    isPage(file.path) && file.text !== undefined
      ? [[file.path.slice(DOCS_FOLDER.length + 1, -'.md'.length), markdownBody(file.text)] as const]
      : [],
  )
  return new Map([...inRows, ...pages])
}
