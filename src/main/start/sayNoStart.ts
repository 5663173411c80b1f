import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { startRuntime } from '#desktop/startRuntime.ts'

import { APP_ID, APP_NAME, type Application } from './application.ts'
import { failureBox } from './hostWindows.ts'
import { HostWords } from './hostWords.ts'

/** Tells the person why nothing opens. The folder of the engine may be in use by the copy that is in the way. */
export async function sayNoStart({ scripts }: Application, reason: string): Promise<void> {
  const userData = await mkdtemp(join(tmpdir(), 'no-start-'))
  try {
    const words = new HostWords().ofWindows
    const runtime = await startRuntime({ userData, id: APP_ID, name: APP_NAME, scripts, words })
    try {
      await runtime.message(failureBox('starting up', reason))
    } finally {
      await runtime.quit()
    }
  } finally {
    await rm(userData, { recursive: true, force: true, maxRetries: 5 })
  }
}
