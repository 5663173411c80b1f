/** A finding that a person accepts as intended. */
export interface CheckMark {
  readonly check: string
  /** What the finding is about, as its check tells it apart. */
  readonly key: string
  readonly on: string
  readonly reason?: string
}

/** Two marks of one check on one subject are the same mark. */
export function checkMarkId({ check, key }: Pick<CheckMark, 'check' | 'key'>): string {
  return `${check} ${key}`
}
