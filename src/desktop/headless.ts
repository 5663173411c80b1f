/*
 * Builds the two page scripts from their sources into a temporary folder and starts the runtime
 * over that same folder, which holds both the scripts and the user data. Callers get the runtime,
 * the folder and the log, and must call close to end the one and remove the other.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { rolldown } from 'rolldown'

import type { Runtime, RuntimeWords } from './runtime.ts'
import { startRuntime } from './startRuntime.ts'

export interface HeadlessRuntime {
  readonly runtime: Runtime
  readonly userData: string
  readonly log: readonly string[]
  close(): Promise<void>
}

const WORDS: RuntimeWords = {
  menuBar: 'Menu bar',
  cancel: 'Cancel',
  choose: 'Choose',
  save: 'Save',
  folder: 'Folder',
  fileName: 'File name',
  folderName: 'Name of the folder',
  newFolder: 'New folder',
  create: 'Create',
  folderAbove: 'Folder above',
  noFolders: 'No folders here.',
  cannotOpen: '“{name}” cannot be opened.',
  cannotCreate: '“{name}” cannot be created.',
  alreadyThere: '“{name}” is already there.',
  replace: 'Replace',
}

/** For tests: the runtime as it is in the sources, over a folder of its own and without a display. */
export async function openHeadless(program: string | undefined, headless = true): Promise<HeadlessRuntime> {
  const folder = await mkdtemp(join(tmpdir(), 'desktop-'))
  for (const [name, source] of [
    ['desktopPage', 'link'],
    ['desktopShell', 'shell'],
  ] as const) {
    // The key of the input becomes [name] in the file name below, so link.ts ends up as
    // desktopPage.js.
    const built = await rolldown({
      input: { [name]: join(import.meta.dirname, 'page', `${source}.ts`) },
      platform: 'browser',
    })
    // As an iife the bundle runs as a plain script and puts its exports, if it has any, in a
    // global variable called by this name.
    await built.write({ dir: folder, format: 'iife', name, entryFileNames: '[name].js' })
    await built.close()
  }
  const log: string[] = []
  const runtime = await startRuntime({
    userData: folder,
    id: 'desktop-test',
    name: 'Test',
    scripts: folder,
    words: () => WORDS,
    program,
    headless,
    // Callers hold this same array, so lines logged later show up in it too.
    log: (line) => log.push(line),
  })
  return {
    runtime,
    userData: folder,
    log,
    async close() {
      // The runtime has to quit first, since it works in the folder being removed. The retries
      // cover files that are still busy for a moment afterwards.
      await runtime.quit()
      await rm(folder, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}
