import { readOnce } from '#shared/readOnce.ts'

/** Works out once what depends on a day. Only the latest day is kept, since a person looks at one at a time. */
export function readOnceADay<Held extends object, Answer>(
  read: (held: Held, day: string) => Answer,
): (held: Held, day: string) => Answer {
  const answers = new WeakMap<Held, { readonly day: string; readonly answer: Answer }>()
  return (held, day) => {
    const known = answers.get(held)
    if (known?.day === day) return known.answer
    const answer = read(held, day)
    answers.set(held, { day, answer })
    return answer
  }
}

const byTheirId = readOnce(
  (records: readonly { readonly id: string }[]): ReadonlyMap<string, unknown> =>
    new Map(records.map((record) => [record.id, record])),
)

export function recordsById<R extends { readonly id: string }>(
  records: readonly R[],
): ReadonlyMap<string, R> {
  return byTheirId(records) as ReadonlyMap<string, R>
}
