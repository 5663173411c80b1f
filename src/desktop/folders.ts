import { mkdir, readdir, stat } from 'node:fs/promises'
import { homedir } from 'node:os'
import { basename, dirname, extname, join, resolve } from 'node:path'

import type { ChooserOptions, RuntimeWords } from './runtime.ts'
import type { ChooserStep, Listing } from './shellMessages.ts'

type Shown = Omit<Listing, 'id'>

/** What follows a step in a chooser: the path that was chosen, nothing chosen, or what it shows next. */
export type NextStep = { readonly chosen: string | undefined } | { readonly shown: Shown }

export interface Choice extends Pick<ChooserOptions, 'name'> {
  readonly words: RuntimeWords
}

export async function nextStep(step: ChooserStep, choice: Choice): Promise<NextStep> {
  const { words } = choice
  if ('cancels' in step) return { chosen: undefined }
  if ('goesTo' in step) return { shown: await listed(typed(step.goesTo), choice) }
  if ('makes' in step) {
    const folder = typed(step.makes, typed(step.inside))
    try {
      await mkdir(folder)
    } catch {
      return { shown: { note: words.cannotCreate.replace('{name}', step.makes) } }
    }
    return { shown: await listed(folder, choice) }
  }

  const path = typed(step.takes, typed(step.inside))
  const isThere = await kindOf(path)
  if (choice.name === undefined)
    return isThere === 'folder' ? { chosen: path } : { shown: cannotOpen(step.takes, words) }
  if (isThere === 'folder') return { shown: await listed(path, choice) }
  if ((await kindOf(dirname(path))) !== 'folder') return { shown: cannotOpen(dirname(path), words) }
  const file = withEnding(path, extname(choice.name))
  if (!step.replaces && (await kindOf(file)) === 'file')
    return { shown: { note: words.alreadyThere.replace('{name}', basename(file)), replaces: true } }
  return { chosen: file }
}

/** Without the ending that was suggested, nobody finds the file among others of its kind. */
function withEnding(path: string, ending: string): string {
  return path.toLowerCase().endsWith(ending.toLowerCase()) ? path : path + ending
}

/** Its folders, and its files where one is to be saved. What begins with a dot is found by typing it. */
export async function listed(folder: string, { name, words }: Choice): Promise<Shown> {
  try {
    const entries = (await readdir(folder)).filter((each) => !each.startsWith('.')).toSorted(byName)
    const kinds = await Promise.all(entries.map((each) => kindOf(join(folder, each))))
    const above = dirname(folder)
    return {
      folder,
      ...(above !== folder && { above }),
      folders: entries
        .filter((_, at) => kinds[at] === 'folder')
        .map((each) => ({ name: each, path: join(folder, each) })),
      files: name === undefined ? [] : entries.filter((_, at) => kinds[at] === 'file'),
    }
  } catch {
    return cannotOpen(folder, words)
  }
}

function cannotOpen(name: string, { cannotOpen: sentence }: RuntimeWords): Shown {
  return { note: sentence.replace('{name}', name) }
}

function typed(text: string, inside = homedir()): string {
  return resolve(inside, text.replace(/^~(?=$|[/\\])/, homedir()))
}

/** A link counts as what it leads to. */
async function kindOf(path: string): Promise<'folder' | 'file' | undefined> {
  try {
    return (await stat(path)).isDirectory() ? 'folder' : 'file'
  } catch {
    return undefined
  }
}

function byName(one: string, other: string): number {
  return one.localeCompare(other, undefined, { numeric: true })
}
