import { recordIn, recordOf } from './jsonRecord.ts'
import { stableJson } from './stableJson.ts'

const LOCAL_SETTINGS_VERSION = 1

/** What this machine prefers for one folder. */
export interface LocalSettings {
  readonly git: { readonly pullOnOpen: boolean; readonly pushAfterSnapshot: boolean }
  readonly people?: { readonly me: string }
}

export interface LocalSettingsPatch {
  readonly git?: Partial<LocalSettings['git']>
  /** An empty `me` forgets who the person is. */
  readonly people?: { readonly me?: string }
}

/** What a machine prefers for a folder; a text that does not read gives the defaults. */
export function readLocalSettings(text: string | undefined): LocalSettings {
  const settings = recordIn(text) ?? {}
  const { pullOnOpen, pushAfterSnapshot } = recordOf(settings.git)
  const { me } = recordOf(settings.people)
  return {
    git: { pullOnOpen: pullOnOpen === true, pushAfterSnapshot: pushAfterSnapshot === true },
    ...(typeof me === 'string' && me !== '' && { people: { me } }),
  }
}

/** The settings after a change; what other versions keep in them stays. */
export function localSettingsText(text: string | undefined, patch: LocalSettingsPatch): string {
  const { version, git, people, ...others } = recordIn(text) ?? {}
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
