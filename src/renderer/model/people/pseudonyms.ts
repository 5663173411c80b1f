/** No vowels and nothing that reads as something else, so that no code is a word or misheard. */
const ALPHABET = '23456789BCDFGHJKLMNPQRSTVWXZ'
const SHORTEST = 4

/** A code that nobody has. Nothing of the person goes into it, so it gives nothing away. */
export function drawPseudonym(taken: ReadonlySet<string>, draw: () => number = Math.random): string {
  let length = SHORTEST
  while (2 * taken.size >= ALPHABET.length ** length) length += 1

  for (;;) {
    const symbols = Array.from({ length }, () => {
      const at = Math.floor(draw() * ALPHABET.length) % ALPHABET.length
      return ALPHABET.charAt(at)
    })
    const code = symbols.join('')
    if (!taken.has(code)) return code
  }
}
