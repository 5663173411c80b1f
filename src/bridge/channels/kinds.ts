/**
 * How each member of a family goes to the host: a request is answered, a notice is not and drops its failures.
 * The table is complete by type, so that no member can be declared without being sent.
 */
export type Kinds<Requests> = {
  readonly [Verb in keyof Requests]: Requests[Verb] extends (...args: never) => Promise<unknown>
    ? 'request'
    : 'notice'
}
