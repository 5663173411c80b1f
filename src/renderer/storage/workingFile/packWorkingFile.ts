import type { Zippable } from 'fflate'

import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { slug } from '#renderer/model/lists/ids.ts'
import type {
  CarriedPeople,
  CarriedScope,
  CarriedWorkingFile,
} from '#renderer/model/repositories/interchange.ts'
import { PEOPLE_PATH } from '#shared/files/settingsFolder.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { peopleFileText } from '../folderFormat/peopleFile.ts'
import { MANIFEST_FILE, type PackedScope, byAddress, manifestOf, packed, relativeTo } from './manifest.ts'
import { zipBesidePage } from './zipBesidePage.ts'

const WORKING_FILE_EXTENSION = '.tolmar'
const WORKING_FILE_MEDIA_TYPE = 'application/zip'

/**
 * An archive holds wall-clock times, so that midnight here is the same bytes in every time zone. Asked for anew each
 * time: west of where the page was opened, the midnight of there lies before the first day that an archive can name.
 */
const fixedTime = () => new Date(1980, 0, 1)

/** Said to come from Unix: names from elsewhere are taken for another alphabet by some programs, letters with accents first. */
const UNIX = { os: 3, attrs: 0o100644 * 2 ** 16 }

/** Their content is compressed already. */
const PACKED_PICTURE = /\.(?:png|jpe?g|webp)$/i

/** The scopes in one file. The same scopes and people always give the same bytes. */
export async function carryScopes(
  scopes: readonly CarriedScope[],
  people: CarriedPeople = {},
): Promise<CarriedWorkingFile> {
  const inOrder = scopes.toSorted(byAddress).map(packed)
  const top = inOrder[0]!.scope
  return {
    name: `${slug(top.model.name)}${WORKING_FILE_EXTENSION}`,
    bytes: await workingFileBytes(inOrder, top.path, people),
    mediaType: WORKING_FILE_MEDIA_TYPE,
    without: inOrder.flatMap(({ scope: { path, unread = [] } }) =>
      unread.map((file) => scopeFilePath(path, file)),
    ),
  }
}

async function workingFileBytes(
  scopes: readonly PackedScope[],
  top: string,
  { people = [], removed = [], distinct = [] }: CarriedPeople,
): Promise<Uint8Array> {
  const encoder = new TextEncoder()
  const entries: Zippable = { [MANIFEST_FILE]: encoder.encode(stableJson(await manifestOf(scopes, top))) }
  if (people.length > 0 || removed.length > 0) {
    entries[PEOPLE_PATH] = encoder.encode(peopleFileText(people, removed, distinct))
  }
  for (const { scope, files } of scopes) {
    const folder = relativeTo(top, scope.path)
    for (const { path, bytes } of files) {
      entries[scopeFilePath(folder, path)] = PACKED_PICTURE.test(path) ? [bytes, { level: 0 }] : bytes
    }
  }
  return zipBesidePage(entries, { mtime: fixedTime(), ...UNIX })
}
