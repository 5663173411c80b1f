import type { CarriedWorkingFile } from '#renderer/model/repositories/interchange.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { listed } from '#shared/words/listed.ts'

import { type Sealing, sealedWorkingFile } from './sealedWorkingFile.ts'
import { tellFailure } from './tellFailure.ts'
import type { Telling, WorkingFileSeams } from './workingFileSeams.ts'

type Saving = Pick<Sealing, 'carry'> &
  Pick<
    WorkingFileSeams,
    'askPassword' | 'copyRefused' | 'documents' | 'interchange' | 'onCopySaved' | 'underWay'
  > &
  Telling

/** Hands the person a copy of the work under a password. */
export async function saveWorkingFile(given: Saving): Promise<void> {
  const { carry, askPassword, documents, interchange, underWay, notify, s } = given
  const refused = given.copyRefused?.()
  if (refused !== undefined) return notify(refused, 'warning')
  try {
    const sealed = await sealedWorkingFile({
      carry,
      askPassword,
      sealBytes: interchange.sealBytes,
      underWay,
      saying: s('seal.saving'),
    })
    if (!sealed || (await documents.save(sealed.doc)) === 'cancelled') return

    given.onCopySaved?.()
    const { name, without } = sealed.carried
    if (without.length > 0) return notify(savedWithout(without, s), 'warning')
    notify(
      s(documents.downloads ? 'shell.downloadedWorkingFile' : 'shell.savedWorkingFile', { name }),
      'success',
    )
  } catch (cause) {
    tellFailure(cause, 'shell.saveFileFailed', { notify, s })
  }
}

const MOST_NAMED = 3

function savedWithout(without: CarriedWorkingFile['without'], s: Translate): string {
  const more = without.length - MOST_NAMED
  const files = [
    ...without.slice(0, MOST_NAMED),
    ...(more > 0 ? [s('shell.moreFiles', { count: more })] : []),
  ]
  return s('shell.savedWithout', { files: listed(files, s) })
}
