import { type HelpText, joinedChapters } from '../helpText.ts'
import { agents } from './agents.ts'
import { feedback } from './feedback.ts'
import { learning } from './learning.ts'
import { server } from './server.ts'

export const TEXT: HelpText = joinedChapters({ agents, feedback, learning, server })
