interface FamilyName {
  readonly said: string
  /** Begins at the first capital, so that “van den Berg” stands among those with B. */
  readonly key: string
}

export function familyName(text: string): FamilyName {
  const words = text.trim().split(/\s+/)
  const family = words.slice(1)
  if (family.length === 0) return { said: text.trim(), key: text.trim() }

  const capital = family.findIndex((word) => word.charAt(0) !== word.charAt(0).toLowerCase())
  return { said: family.join(' '), key: family.slice(Math.max(capital, 0)).join(' ') }
}
