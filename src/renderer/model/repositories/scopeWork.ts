import type { Values } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { Command } from '../commands/command.ts'
import type { ScopeContent } from '../scopes/scopeContent.ts'
import type { Step } from '../scopes/scopeSteps.ts'
import { carryRefusal } from './refusalTags.ts'
import type { Refused } from './repositories.ts'

/** Steps for one scope, in their order. */
export interface ScopeWork {
  readonly scope: string
  readonly steps: readonly Step[]
  /** The revision at which the scope was read; without it the steps land on whatever is there. */
  readonly expects?: string
}

/** What a scope is made with: its name, and what else it says of itself. */
export type NewScope = Omit<ScopeContent, 'model' | 'images'> & { readonly name: string }

export function stepOf(command: Command, at = Date.now()): Step {
  return { stepId: crypto.randomUUID(), command, at }
}

export function isRefused(answer: object): answer is Refused {
  return 'refused' in answer
}

/** The answer of a write that landed; a refusal is thrown, with the values that its words ask for. */
export function landed<Answer extends object>(answer: Answer, values?: Values): Exclude<Answer, Refused> {
  if (isRefused(answer)) throw carryRefusal(refusalError(answer, values), answer)
  return answer as Exclude<Answer, Refused>
}

/** Where a picture's bytes are kept. */
export function keptAt(answer: { readonly contentAddress: string } | Refused): string {
  return landed(answer).contentAddress
}

/** Somebody changed the scope since it was read. */
export function scopeMoved(path: string): ShellError {
  return new ShellError('shell.scopeMoved', { path })
}

export function isScopeMoved(cause: unknown): cause is ShellError {
  return cause instanceof ShellError && cause.key === 'shell.scopeMoved'
}

function refusalError({ refused }: Refused, values?: Values): Error {
  if (refused !== 'step.elsewhere') return new ShellError(refused, values)
  return new Error(`a step was sent to a scope it was not made for (${refused})`)
}
