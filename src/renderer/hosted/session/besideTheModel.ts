import type { Command } from '#renderer/model/commands/command.ts'
import { isScopeStep } from '#renderer/model/scopes/scopeSteps.ts'

/** What a scope says of itself and which pictures it has; none of it is in the model. */
export const isBesideTheModel = (command: Command): boolean => isScopeStep(command) && !isWholeScope(command)

/** It states the whole scope anew, so that no step can be carried over it. */
export const isWholeScope = ({ type }: Command): boolean => type === 'scope.replace'
