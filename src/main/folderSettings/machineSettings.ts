import { join } from 'node:path'

import { recordOf } from '#shared/files/jsonRecord.ts'
import {
  type LocalSettings,
  type LocalSettingsPatch,
  localSettingsText,
  readLocalSettings,
} from '#shared/files/localSettings.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { inTurn } from '../files/inTurn.ts'
import { presentJson, readJson } from '../files/json.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { log } from '../log/hostLog.ts'
import { onPageRequest } from '../requests/onPageRequest.ts'

const MACHINE_FOLDER_SETTINGS_FILE = 'folder-settings.json'
const MACHINE_FOLDER_SETTINGS_VERSION = 1

/** Answers what this machine prefers for a folder, which stays out of the folder and its history. */
export function answerMachineSettings(userData: string): void {
  const file = join(userData, MACHINE_FOLDER_SETTINGS_FILE)

  onPageRequest('settings:readFolderLocal', async (_, root) => {
    const entry = typeof root === 'string' ? entryFor(root, await readJson(file)) : undefined
    return entry === undefined ? undefined : readLocalSettings(entry)
  })
  onPageRequest('settings:writeFolderLocal', (_, root, patch) => {
    if (typeof root !== 'string') throw new Error('a folder is named by its path')
    return inTurn(file, () => changeEntry(file, root, patchFrom(patch)))
  })
}

async function changeEntry(file: string, root: string, patch: LocalSettingsPatch): Promise<LocalSettings> {
  try {
    const present = recordOf(await presentJson(file))
    const entry = localSettingsText(entryFor(root, present), patch)
    const version = typeof present.version === 'number' ? present.version : 0
    const next = {
      ...present,
      version: Math.max(MACHINE_FOLDER_SETTINGS_VERSION, version),
      folders: { ...recordOf(present.folders), [root]: JSON.parse(entry) as unknown },
    }
    await writeWhole(file, stableJson(next))
    return readLocalSettings(entry)
  } catch (cause) {
    log('settings', `could not write ${MACHINE_FOLDER_SETTINGS_FILE}: ${String(cause)}`)
    throw cause
  }
}

function entryFor(root: string, settings: unknown): string | undefined {
  const entry = recordOf(recordOf(settings).folders)[root]
  return entry === undefined ? undefined : JSON.stringify(entry)
}

/** On the way from the page a `me` without a value is lost, so `people` without one removes it. */
function patchFrom(value: unknown): LocalSettingsPatch {
  const { git, people } = recordOf(value)
  const { pullOnOpen, pushAfterSnapshot } = recordOf(git)
  const { me } = recordOf(people)
  return {
    git: {
      ...(typeof pullOnOpen === 'boolean' && { pullOnOpen }),
      ...(typeof pushAfterSnapshot === 'boolean' && { pushAfterSnapshot }),
    },
    ...(people !== undefined && { people: { me: typeof me === 'string' ? me : '' } }),
  }
}
