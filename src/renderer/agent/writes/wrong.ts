import { refused } from '#shared/agentTools/agentAnswer.ts'

/** Refuses what the arguments say, with what would be right. */
export const wrong = (detail: string) => refused('agent.badArguments', detail)
