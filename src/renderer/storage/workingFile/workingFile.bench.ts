import { unzipSync, zipSync } from 'fflate'

import { dataUrlOf } from '#renderer/model/repositories/dataUrl.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import type { Measures } from '#test/drivers/measure.ts'

import { openWorkingFile } from './openWorkingFile.ts'
import { carryScopes } from './packWorkingFile.ts'
import { sealBytes, unsealBytes } from './sealBytes.ts'

const PICTURES = 25
const SIZE = 2_000_000

/** As dense as compressed pictures are. */
function noise(): Uint8Array {
  const bytes = new Uint8Array(SIZE)
  for (let at = 0; at < SIZE; at += 65_536) crypto.getRandomValues(bytes.subarray(at, at + 65_536))
  return bytes
}

export default async (): Promise<Measures> => {
  const pictures = Array.from({ length: PICTURES }, (_, at) => ({ file: `${at}.png`, bytes: noise() }))
  const scope = {
    ...bareScope('', 'Acme'),
    imageLibrary: pictures.map(({ file, bytes }) => ({
      file,
      url: dataUrlOf({ mediaType: 'image/png', bytes }),
    })),
  }
  const save = async () => sealBytes((await carryScopes([scope])).bytes, 'password')
  const zip = () =>
    zipSync(Object.fromEntries(pictures.map(({ file, bytes }) => [file, bytes])), { level: 0 })
  const [sealed, zipped] = [await save(), zip()]
  return {
    rows: [
      { what: 'zip and seal 50 MB of pictures', ours: save, plain: zip },
      {
        what: 'open them',
        ours: async () => openWorkingFile((await unsealBytes(sealed, 'password'))!, ''),
        plain: () => unzipSync(zipped),
      },
    ],
  }
}
