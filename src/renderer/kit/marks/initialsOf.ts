/** The letters on a person's disc: those of the first and the last word of the name. */
export function initialsOf(name: string): string {
  const letters = name
    .trim()
    .split(/\s+/)
    .flatMap((word) => /[\p{L}\p{N}]/u.exec(word)?.[0] ?? [])
  const [first = '?', ...others] = letters
  return (first + (others.at(-1) ?? '')).toLocaleUpperCase()
}
