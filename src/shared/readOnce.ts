/** Works something out once for each object; for objects that never change, of which the same is asked again and again. */
export function readOnce<Held extends object, Answer>(read: (held: Held) => Answer): (held: Held) => Answer {
  const answers = new WeakMap<Held, { readonly answer: Answer }>()
  return (held) => {
    const known = answers.get(held) ?? { answer: read(held) }
    answers.set(held, known)
    return known.answer
  }
}
