import type { Command } from '#renderer/model/commands/command.ts'

/** What a scope says of itself and which pictures it has; none of it is in the model. */
const BESIDE_THE_MODEL: readonly string[] = ['image.add', 'image.remove', 'scope.describe']

export const isBesideTheModel = ({ type }: Command): boolean => BESIDE_THE_MODEL.includes(type)

/** It states the whole scope anew, so that no step can be carried over it. */
export const isWholeScope = ({ type }: Command): boolean => type === 'scope.replace'
