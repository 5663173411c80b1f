/** Somebody in the register of people. */
export interface PickedPerson {
  readonly person: string
}

/** Who is meant: a person of the register, or a name, initials or a team in plain words. */
export type PersonReference = PickedPerson | string
