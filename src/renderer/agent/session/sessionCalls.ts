import { json, refused } from '#shared/agentTools/agentAnswer.ts'
import { readRules } from '#shared/agentTools/ruleTopics.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import type { Calls } from '../calls/call.ts'

const noScreen = refused('agent.noScreen', 'there is no screen to move')

export const sessionCalls = {
  'project.save': {
    async inSession(_args, session) {
      try {
        await session.save()
      } catch (cause) {
        return refused('agent.saveFailed', reasonIn(cause, DEFAULT_TRANSLATE))
      }
      return json({ saved: true, revision: session.revision() })
    },
  },
  'rules.read': { anywhere: readRules },
  'session.end': {
    anywhere(_args, { shell }) {
      if (!shell) return noScreen
      shell.driving.end('agent')
      return json({ ended: true })
    },
  },
  'session.start': {
    anywhere({ purpose }, { shell }) {
      if (!shell) return noScreen
      shell.driving.start(shell.client(), purpose?.trim() || undefined)
      return json({ session: shell.driving.current().session })
    },
  },
} satisfies Calls
