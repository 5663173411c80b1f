import type { KeyboardEvent } from 'react'

/**
 * While words stand in a search field, Enter chooses among what they found, and never answers the form around the field.
 * To be asked once nothing was chosen. With `answer` in it the field searches for nothing.
 */
export function enterSearches(press: KeyboardEvent, answer = ''): boolean {
  const { key, target } = press
  const isSearching = key === 'Enter' && target instanceof HTMLInputElement && target.value !== answer
  if (isSearching) press.preventDefault()
  return isSearching
}
