import { fields, integer, record, records, string, strings } from '../argumentForms.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const BLOCK = ID('building block, from blocks.list')
const CELL = {
  option: string("The solution, by id or name, from the block's catalogue."),
  capability: string('The capability of the block, by id or by its words.'),
  level: integer('How well it covers it: 0 not at all, 4 fully.', { minimum: 0, maximum: 4 }),
  how: string('How it covers it, in a few words.'),
}

/** How a scope weighs the solutions of a building block. */
export const evaluationTools = {
  'evaluation.read': {
    tier: 'read',
    description:
      "Reads one scope's evaluation of a building block as a grid: the usage contexts that apply, the level at which each capability is needed and the contexts that drive it, how well each option covers each capability, and for each option its rank, its fit and the musts it fails. Also the option chosen, where one is. blocks.list says which scopes evaluate a block.",
    inputSchema: fields(
      {
        block: BLOCK,
        blockScope: string('The path of the scope that keeps the block, where two blocks have one id.'),
        scope: string('The scope that evaluates it, by path, "" the organisation; default the scope open.'),
      },
      ['block'],
    ),
  },
  'evaluation.add': {
    tier: 'write',
    description:
      "Starts the open scope's evaluation of a building block, which may be kept in another scope. A scope evaluates a block once. Options are added as evaluation.rate rates them.",
    rules: [
      'Ask which usage contexts apply here: they decide how much each capability is needed, and so what fits. Without contexts all of them apply.',
      'copyFrom takes over the options and the ratings of another scope, not its choice. Go through them with the person: what covers a need there may not do so here.',
      'Then rate the options with evaluation.rate, read the ranking with evaluation.read, and propose the decision with evaluation.propose.',
      'Where the block itself lacks a capability or a context, it is the block that changes, with block.update in the scope that keeps it.',
    ],
    inputSchema: fields(
      {
        block: BLOCK,
        contexts: strings("The block's usage contexts that apply here, by id or name; absent: all of them."),
        copyFrom: string(
          'The path of a scope that evaluates the block already: its options and ratings are taken over.',
        ),
      },
      ['block'],
    ),
  },
  'evaluation.rate': {
    tier: 'write',
    description:
      "Rates options against capabilities in the open scope's evaluation: one cell by option, capability and level, or several in cells, as one step. An option that is not weighed here yet is added. Rate what the person or a source told you, not a guess.",
    inputSchema: fields(
      {
        block: record(
          'The building block that is evaluated.',
          { scope: string('The path of the scope that keeps it.'), id: string('Its id.') },
          ['id'],
        ),
        ...CELL,
        cells: records('Several cells, with the single one or instead of it.', CELL, [
          'option',
          'capability',
          'level',
        ]),
      },
      ['block'],
    ),
  },
  'evaluation.propose': {
    tier: 'write',
    description:
      "Proposes the decision record that the open scope's evaluation becomes, which chooses one option weighed here. Answers the record. The option counts as chosen once people accept the record.",
    rules: [
      'The body is drafted from the evaluation: the context, what drives the choice, the options by fit, and the outcome. The consequences are left to say: ask for them and write them with decision.update, since nothing is accepted without.',
      'The record also supports the principles that the building block itself cites.',
      'Propose the option that the person names. Where another one ranks higher, say in the body why it was not taken.',
      'Its signers, and the way to its acceptance, are those of every decision: decision.update and decision.transition. Accepting it marks the option as chosen.',
    ],
    inputSchema: fields(
      { block: BLOCK, option: string('The solution that is chosen, by id or name; it must be rated here.') },
      ['block', 'option'],
    ),
  },
} satisfies ToolFamily
