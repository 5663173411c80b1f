import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import type { Notify } from '../notices/useToasts.ts'

/** Settings that this machine keeps outside the person's own preferences. */
interface MachineSettings<Settings> {
  /** Nothing where there is nothing to set. */
  read(): Promise<Settings | undefined>
  /** Answers what is kept from then on. */
  write(patch: Partial<Settings>): Promise<Settings | undefined>
  report(where: string, cause: unknown): void
  readonly notify: Notify
  /** As reports name the settings. */
  readonly where: string
}

/** The settings, once they are read, and a setter whose choice shows at once. */
export function useMachineSettings<Settings extends object>(
  given: MachineSettings<Settings>,
): readonly [settings: Settings | undefined, change: (patch: Partial<Settings>) => void] {
  const { read, write, report, notify, where } = given
  const { t } = useStrings()
  const [settings, setSettings] = useState<Settings>()
  const writes = useRef(0)

  const begin = useEffectEvent(() => {
    read().then(setSettings, (cause: unknown) => report(where, cause))
  })
  useEffect(() => begin(), [])

  async function change(patch: Partial<Settings>): Promise<void> {
    const number = (writes.current += 1)
    // An earlier answer does not know of what was chosen since.
    const take = (kept: Settings | undefined) => {
      if (number === writes.current) setSettings(kept)
    }
    setSettings((shown) => shown && { ...shown, ...patch })
    try {
      take(await write(patch))
    } catch (cause) {
      report(`${where}.write`, cause)
      notify(t('prefs.writeFailed', { message: reasonIn(cause, t) }), 'error')
      // What does not read now was told of already.
      await read().then(take, () => {})
    }
  }
  return [settings, (patch) => void change(patch)]
}
