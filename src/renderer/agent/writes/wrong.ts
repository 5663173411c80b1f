import { refused } from '#shared/agentTools/agentAnswer.ts'

/** Refuses what the arguments say, with what would be right. */
export const wrong = (detail: string) => refused('agent.badArguments', detail)

/** Any argument may be null; this is for one that nothing can stand in for. */
export const missing = (argument: string) => wrong(`"${argument}" must be said`)
