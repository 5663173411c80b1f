import { chordName, isMac } from '#shared/words/keyNames.ts'
import type { Language } from '#shared/words/languages.ts'

import { chordHeld, commandKey } from './keyClaims.ts'

export type Platform = 'mac' | 'other'

/** Key tokens: modifiers, then the one key. */
export interface Chord {
  readonly keys: readonly string[]
}

export type ChordPress = Pick<KeyboardEvent, 'altKey' | 'code' | 'ctrlKey' | 'key' | 'metaKey' | 'shiftKey'>

const MODIFIER_TOKENS = ['Mod', 'Shift', 'Alt']

/** The keys that one token stands for. */
const KEY_ALIASES: Readonly<Record<string, readonly string[]>> = {
  '=': ['=', '+'],
  Arrow: ['ArrowUp', 'ArrowDown', 'ArrowLeft', 'ArrowRight'],
  Delete: ['Delete', 'Backspace'],
}

/** On some keyboards these are written with Shift, on others without. */
const SHIFT_AGNOSTIC = ['=', '?']

export function detectPlatform(): Platform {
  return isMac() ? 'mac' : 'other'
}

function keyTokenOf({ keys }: Chord): string {
  return keys.find((token) => !MODIFIER_TOKENS.includes(token)) ?? ''
}

export function matchEvent(press: ChordPress, chord: Chord, platform: Platform): boolean {
  const key = keyTokenOf(chord)
  const needs = (modifier: string) => chord.keys.includes(modifier)
  return (
    (needs('Mod') ? commandKey(press, platform === 'mac') : !chordHeld(press)) &&
    press.altKey === needs('Alt') &&
    (SHIFT_AGNOSTIC.includes(key) || press.shiftKey === needs('Shift')) &&
    keyMatches(press, key)
  )
}

function keyMatches({ key, code }: Pick<ChordPress, 'code' | 'key'>, token: string): boolean {
  const written = key.toLowerCase()
  if ((KEY_ALIASES[token] ?? [token]).some((candidate) => candidate.toLowerCase() === written)) return true
  if (/^\d$/.test(token)) return code === `Digit${token}`
  // Where the layout writes Latin letters, the key that is printed with the letter counts and not its place.
  return /^[a-z]$/i.test(token) && !/^[a-z]$/.test(written) && code === `Key${token.toUpperCase()}`
}

/** The chord as a person finds it on their keyboard. */
export function formatChord(chord: Chord, platform: Platform, language: Language = 'en'): string {
  const modifiers = MODIFIER_TOKENS.filter((token) => chord.keys.includes(token))
  return chordName([...modifiers, keyTokenOf(chord)], platform === 'mac', language)
}
