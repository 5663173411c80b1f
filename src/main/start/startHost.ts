import { join } from 'node:path'

import { single } from '#desktop/single.ts'
import { missingForWindows } from '#desktop/startRuntime.ts'

import { keepLogIn, log } from '../log/hostLog.ts'
import { type Application, applicationAt } from './application.ts'
import { carryEarlierEdition, EARLIER_USER_DATA_NAME } from './earlierEdition.ts'
import { detailOf, logProcessFailures } from './processLog.ts'
import { type Host, runHost } from './runHost.ts'
import { sayNoStart } from './sayNoStart.ts'
import { applicationData, type HostFolders, hostFolders, keepToPerson } from './userDataFolder.ts'

const missing = missingForWindows()
if (missing !== undefined) {
  console.error(missing)
  process.exit(1)
}
const application = applicationAt(import.meta.dirname)
try {
  await startHost(application)
} catch (error) {
  log('main', `failed while starting up: ${detailOf(error)}`)
  await sayNoStart(application, error instanceof Error ? error.message : String(error)).catch(() => {})
  process.exit(1)
}

async function startHost(application: Application) {
  const folders = hostFolders(application.development)
  keepToPerson(folders)
  keepLogIn(folders.logs)
  logProcessFailures()

  let running: Promise<Host | undefined> | undefined
  const host = () => (running ??= begun(application, folders))
  let started: Host | undefined
  const isFirst = await single(folders.userData, process.argv.slice(2), (handed) => {
    if (started) return started.takeOver(handed)
    void host().then((first) => first?.takeOver(handed))
    return true
  })
  if (isFirst) {
    started = await host()
    return
  }
  log('main', 'another copy holds this userData, so this one exits and hands it the arguments')
  process.exit(0)
}

async function begun(application: Application, folders: HostFolders): Promise<Host | undefined> {
  // Only the first copy carries: two at once would clear away each other's half-carried entries.
  if (!application.development) await carryOnce(folders.userData)
  return runHost(application, folders)
}

async function carryOnce(userData: string) {
  const carried = await carryEarlierEdition(
    join(applicationData(), EARLIER_USER_DATA_NAME),
    userData,
    new Date(),
  )
  if (carried.outcome === 'carried')
    console.log(`carried the Vantel Edition's folder: ${carried.entries.join(', ')}`)
  if (carried.outcome === 'failed')
    console.error("the Vantel Edition's folder could not be carried", carried.cause)
}
