/** Remembers what was worked out of a record. Records never change, so that the answer stays right. */
export function readOnce<Held extends object, Answer>(read: (held: Held) => Answer): (held: Held) => Answer {
  const answers = new WeakMap<Held, { readonly answer: Answer }>()
  return (held) => {
    const known = answers.get(held) ?? { answer: read(held) }
    answers.set(held, known)
    return known.answer
  }
}
