/*
 * Checks that words follow the nearest language provider, with one provider inside another.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { LanguageProvider } from './LanguageProvider.tsx'
import { useStrings } from './useStrings.ts'

/**
 * Prints the language beside a translated word, so that both values of the hook are checked at
 * once.
 */
function Words() {
  const { t, language } = useStrings()
  return (
    <p>
      {language}: {t('common.cancel')}
    </p>
  )
}

test('a screen speaks the language of the nearest provider', () => {
  render(
    <LanguageProvider language="nl">
      <Words />
      <LanguageProvider language="de">
        <Words />
      </LanguageProvider>
    </LanguageProvider>,
  )
  expect(screen.getByText('nl: Annuleren')).toBeTruthy()
  expect(screen.getByText('de: Abbrechen')).toBeTruthy()
})
