import { ShellError } from '#shared/words/shellError.ts'

/** The working-file codec, loaded on its first use. */
export type LoadedLater<Codec extends Operations> = {
  readonly [Name in keyof Operations]: Later<Codec[Name]>
} & {
  /** What a picker of working files takes. */
  readonly accepts: string
  /** Starts loading; a failure shows at the next use. */
  preload(): void
}

type Later<Operation> = Operation extends (...args: infer Args) => infer Answer
  ? (...args: Args) => Promise<Awaited<Answer>>
  : never

type Operations = Readonly<Record<'bringIn' | 'carryOut' | 'check' | 'open', (...args: never) => unknown>>

const WORKING_FILE_ACCEPTS = '.tolmar,.json,application/json,application/zip'

export function interchangeLoaded<Codec extends Operations>(load: () => Promise<Codec>): LoadedLater<Codec> {
  let loading: Promise<Codec> | undefined
  const codec = () => {
    loading ??= load().catch(() => {
      loading = undefined
      throw new ShellError('shell.workingFilePartMissing')
    })
    return loading
  }
  const later =
    (name: keyof Operations) =>
    async (...args: never) =>
      (await codec())[name](...args)
  return {
    accepts: WORKING_FILE_ACCEPTS,
    preload: () => void codec().catch(() => undefined),
    bringIn: later('bringIn'),
    carryOut: later('carryOut'),
    check: later('check'),
    open: later('open'),
  } as LoadedLater<Codec>
}
