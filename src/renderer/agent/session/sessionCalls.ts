/*
 * Answers the tools that save the open scope, read the rules, and begin or end an agent's session.
 * Saving needs an open scope; the other calls work without one, though beginning and ending go
 * through `shell.driving` and are refused where there is no shell.
 */
import { json, refused } from '#shared/agentTools/agentAnswer.ts'
import { readRules } from '#shared/agentTools/ruleTopics.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import type { Calls } from '../calls/call.ts'

/** A shared server is sent each step by itself, so that saving has nothing left to fail. */
const WAITING = refused(
  'agent.saveFailed',
  'the server is out of reach: what was changed is held on this machine, and sent once the server is back',
)
const noScreen = refused('agent.noScreen', 'there is no screen to move')

export const sessionCalls = {
  'project.save': {
    async inSession(_args, session, { shell }) {
      try {
        await session.save()
      } catch (cause) {
        return refused('agent.saveFailed', reasonIn(cause, DEFAULT_TRANSLATE))
      }
      // Only a plain `false` counts as out of reach: without a shell, or with one that has no
      // `connected`, the save is reported as done.
      if (shell?.connected?.() === false) return WAITING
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
      // A blank purpose becomes undefined, since `start` keeps the earlier purpose only for a
      // missing value; an empty string would replace it.
      shell.driving.start(shell.client(), purpose?.trim() || undefined)
      return json({ session: shell.driving.current().session })
    },
  },
} satisfies Calls
