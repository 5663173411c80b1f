import { commandFromWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'

import type { Organisation } from '../organisation/organisation.ts'
import type { RouteTable } from '../requests/routeTable.ts'
import { found, type RouteMaker } from './repositoryRoute.ts'

const STEPS_TOLD = 50

/** What everybody has lately done in a scope, the newest first. */
export function activityRoutes(
  { reads }: RouteMaker,
  { headOf, stepsAfter }: Pick<Organisation, 'headOf' | 'stepsAfter'>,
): RouteTable {
  return {
    'GET /api/activity': reads(async ({ scopes }, { query }) => {
      const state = await scopes.state(query.get('id') ?? '')
      if (!state) return found(undefined)
      const { address, model } = state
      const steps = stepsAfter(address, Math.max(0, headOf(address) - STEPS_TOLD)) ?? []
      return Response.json({
        steps: steps.toReversed().map(({ stepId, at, by, byName, command }) => ({
          stepId,
          at,
          by,
          byName,
          summary: summariseCommands([commandFromWire(command as Command)], fromArrays(model)),
        })),
      })
    }),
  }
}
