import { zipSync } from 'fflate'
import { expect, test } from 'vitest'

import { readWhole } from '#renderer/model/repositories/readWhole.ts'

import { memoryRepositories } from '../browser/memoryRepositories.ts'
import { WORKING_FILE_INTERCHANGE } from './workingFileInterchange.ts'

const { bringIn, check, open } = WORKING_FILE_INTERCHANGE

test('a scope that did not open is told as missing, also where scopes below it came', async () => {
  const header = (name: string) => new TextEncoder().encode(JSON.stringify({ name, diagrams: [] }))
  const archive = zipSync({
    'scope.json': header('Acme'),
    'sales/scope.json': new TextEncoder().encode('<<<<<<< HEAD'),
    'sales/eu/scope.json': header('Europe'),
  })
  const there = memoryRepositories()
  const file = await open(archive, '')
  if ('refused' in file) throw new Error(file.refused)
  await bringIn(there, file)

  const { short } = await check(file, (paths) => readWhole(there, paths))
  expect(short?.scopes).toMatchObject([{ address: 'sales', absent: true }])
})
