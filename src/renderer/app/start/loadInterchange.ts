import type { Interchange } from '#renderer/model/repositories/interchange.ts'
import { ShellError } from '#shared/words/shellError.ts'

/** The working-file codec, loaded on its first use. */
export interface LoadedInterchange extends Interchange {
  /** What a picker of working files takes. */
  readonly accepts: string
  /** Starts loading; a failure shows at the next use. */
  preload(): void
}

const WORKING_FILE_ACCEPTS = '.tolmar,.json,application/json,application/zip'

/** One for the page, so that the codec is loaded once. */
export const INTERCHANGE = interchangeLoaded(
  async () =>
    (await import('#renderer/storage/workingFile/workingFileInterchange.ts')).WORKING_FILE_INTERCHANGE,
)

export function interchangeLoaded(load: () => Promise<Interchange>): LoadedInterchange {
  let loading: Promise<Interchange> | undefined
  const codec = () => {
    loading ??= load().catch(() => {
      loading = undefined
      throw new ShellError('shell.workingFilePartMissing')
    })
    return loading
  }
  return {
    accepts: WORKING_FILE_ACCEPTS,
    preload: () => void codec().catch(() => undefined),
    carryOut: async (...given) => (await codec()).carryOut(...given),
    open: async (...given) => (await codec()).open(...given),
    bringIn: async (...given) => (await codec()).bringIn(...given),
    check: async (...given) => (await codec()).check(...given),
    isSealed: async (...given) => (await codec()).isSealed(...given),
    sealBytes: async (...given) => (await codec()).sealBytes(...given),
    unsealBytes: async (...given) => (await codec()).unsealBytes(...given),
  }
}
