import { expect, test } from 'vitest'

import type { RegisterRow } from '#renderer/model/registers/registerRows.ts'
import { translator } from '#shared/words/translate.ts'

import { coverageSentence } from './coverageSentence.ts'

const german = translator('de')

test('an organisation of one scope is not told that all is kept in one of one scopes', () => {
  const row = {
    kind: 'application',
    id: 'a',
    name: 'Abrechnung',
    master: '',
    owner: {},
    copies: [],
    findings: [],
  }
  const said = coverageSentence(
    'applications',
    { applications: [row as unknown as RegisterRow], technology: [] },
    1,
    german,
  )
  expect(said).toMatch(/^1 Anwendung\./)
})
