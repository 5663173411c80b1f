import { type IndexedModel, indexedModel } from '#renderer/model/repositories/indexedModel.ts'

import {
  DECISIONS_FOLDER,
  DIAGRAMS_FOLDER,
  DOCS_FOLDER,
  IMAGES_FOLDER,
  LOGOS_FOLDER,
  MODEL_FILE,
} from '../../folderFormat/layout.ts'
import { markdownBody } from '../../folderFormat/markdownFile.ts'
import { modelListsFrom } from '../../folderFormat/modelFile.ts'
import { openScopeFolder } from '../../folderFormat/openScopeFolder.ts'
import { folderAt } from '../handles/folderFiles.ts'
import { filesOfScope, type HeaderVisit, readFiles, type ScopesFolder, scopesUnder } from './scopeReading.ts'

export interface ScopeModel {
  readonly path: string
  readonly model: IndexedModel
}

/** What is long, and what only the open scope shows. */
const PASSED_OVER = [DECISIONS_FOLDER, DIAGRAMS_FOLDER, DOCS_FOLDER, IMAGES_FOLDER, LOGOS_FOLDER]

/**
 * What the index tells of every scope. It fails where a folder that `held` scopes will not list: less would claim that
 * they are gone.
 */
export async function modelsIn(from: ScopesFolder, held: (path: string) => boolean): Promise<ScopeModel[]> {
  const visits = await scopesUnder(from, (what, path, cause) => {
    if (what === 'listing' && held(path)) throw cause
    from.say(what === 'listing' ? 'a folder of the tree' : 'a scope header', cause)
  })
  const models = await Promise.all(visits.map((visit) => modelOf(from, visit)))
  return models.filter((model) => model !== undefined)
}

/** Nothing where the model would not read, which is no empty model. */
async function modelOf(from: ScopesFolder, { folder, path }: HeaderVisit): Promise<ScopeModel | undefined> {
  const entries = await filesOfScope(from, folder)
  const isIn = (held: string, top: string) => held.startsWith(`${top}/`)
  const wanted = entries.filter((entry) => !PASSED_OVER.some((top) => isIn(entry.path, top)))
  const { files } = await readFiles(from, wanted)
  const model = files.find((file) => file.path === MODEL_FILE)
  const scope = model && modelListsFrom(model.text) && openScopeFolder(files, path)
  if (!scope) return undefined

  const decisionCount = entries.filter((entry) => isIn(entry.path, DECISIONS_FOLDER)).length
  return { path, model: { ...indexedModel(scope.model), ...(decisionCount > 0 && { decisionCount }) } }
}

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
