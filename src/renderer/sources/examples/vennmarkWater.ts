import type { ExampleWork } from '#renderer/shell/parts/appProps.ts'
import { readPeopleFile } from '#renderer/storage/folderFormat/peopleFile.ts'

import { type ExampleFolder, exampleScopes } from './exampleScopes.ts'

const FOLDER = './vennmark-water/'

const files = import.meta.glob<string>(
  ['./vennmark-water/**/*.{json,md}', './vennmark-water/.brackwyn-architecture/people.json'],
  { query: '?raw', import: 'default', eager: true },
)

/** Its scopes as they stand at an address, and its people. */
export function vennmarkWater(at: string): ExampleWork {
  const folder: ExampleFolder = Object.fromEntries(
    Object.entries(files).map(([path, text]) => [path.slice(FOLDER.length), text]),
  )
  const register = readPeopleFile(folder['.brackwyn-architecture/people.json'])
  return { scopes: exampleScopes(folder, at), ...('people' in register && { people: register.people }) }
}
