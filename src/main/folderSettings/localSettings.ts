import type { FolderLocal, FolderLocalPatch } from '#bridge/channels/settings.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { recordOf } from '../files/json.ts'

const LOCAL_SETTINGS_VERSION = 1

/** What a machine prefers for a folder; a text that does not read gives the defaults. */
export function readLocalSettings(text: string | undefined): FolderLocal {
  const settings = parsed(text)
  const { pullOnOpen, pushAfterSnapshot } = recordOf(settings.git)
  const { me } = recordOf(settings.people)
  return {
    git: { pullOnOpen: pullOnOpen === true, pushAfterSnapshot: pushAfterSnapshot === true },
    ...(typeof me === 'string' && me !== '' && { people: { me } }),
  }
}

/** The settings after a change; what other versions keep in them stays. An empty `me` removes who the person is. */
export function localSettingsText(text: string | undefined, patch: FolderLocalPatch): string {
  const { version, git, people, ...others } = parsed(text)
  const { me, ...otherPeople } = recordOf(people)
  const nextMe = patch.people && 'me' in patch.people ? patch.people.me : me
  const nextPeople = { ...otherPeople, ...(nextMe !== undefined && nextMe !== '' && { me: nextMe }) }
  return stableJson({
    ...others,
    version: Math.max(LOCAL_SETTINGS_VERSION, typeof version === 'number' ? version : 0),
    git: { ...recordOf(git), ...patch.git },
    ...(Object.keys(nextPeople).length > 0 && { people: nextPeople }),
  })
}

function parsed(text: string | undefined) {
  try {
    return recordOf(JSON.parse(text ?? ''))
  } catch {
    return recordOf(undefined)
  }
}
