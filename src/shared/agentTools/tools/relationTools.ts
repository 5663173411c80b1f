import { RELATION_TYPES } from '../../vocabulary.ts'
import { fields, records, string, strings, word } from '../argumentForms.ts'
import { CONNECTION_FIELDS, RELATION_FIELDS } from '../sharedFields.ts'
import { ID } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'

const RELATION_TYPE = word(
  'How the first element stands to the second. supports: an application to a function. assigned: an actor or a unit to what it answers for. realises: a platform to a platform service. uses: an application or a component to a platform or a platform service. hostedOn: the same two to the platform they run on. interacts: a unit to another unit. serves: any other service of one to another. flow: data that goes from one to another, which connect draws.',
  RELATION_TYPES,
)

/** What flows between elements, and how else they are joined. */
export const relationTools = {
  'connections.list': {
    tier: 'read',
    description:
      "Lists what joins a scope's elements, flows and typed relations alike: the type, both ends by id and name, the label, protocol, technology, direction and days of each, the interface it refines or the lines that refine it, and the plan that dates it.",
    inputSchema: fields({
      diagramId: string('Only those with both ends drawn on this diagram, by id.'),
      elementId: string('Only those to or from this element, by id.'),
    }),
  },
  connect: {
    tier: 'write',
    description:
      'Draws a connection, something that flows, from one element to another, and answers its id. A line to or from a component is a container-level line: part of the interface between its applications that refines names, or of the only one there is. Give it dates when it is temporary.',
    rules: [
      'It joins what the open scope holds: its own elements, and those of other scopes that a person brought onto its board. So decide before you add applications in several scopes where the lines between them are to be.',
      'A connection is data that flows. What an application runs on or uses is said with relation.add or technology.use.',
      'The label says what flows, in a few words; protocol says how, and technology what the interface is built out of.',
      'A line to or from a component says the detail of an interface between two applications. Name that interface in refines where there are several; it runs between the same two applications, in the same direction. With refines null the line is an interface of its own.',
      'Without dates a line is there as long as both its ends are. Give validFrom and validUntil when it starts later or ends earlier.',
      'Look in connections.list first, so that no interface is drawn twice. sameLabel in the answer names the lines that said the same between the two already.',
    ],
    inputSchema: fields(
      {
        sourceId: ID('element it starts at'),
        targetId: ID('element it ends at'),
        ...CONNECTION_FIELDS,
      },
      ['sourceId', 'targetId'],
    ),
  },
  'connection.update': {
    tier: 'write',
    description:
      "Changes what a connection says, its direction, its days or its look. Only the fields given change; null clears one. A lineStyle of solid and an empty color give it the theme's line again.",
    rules: [
      'The ends of a line do not change: connect a new one and remove the old, or, where an application is replaced, move the line with plan.port.',
      'A line that ends is given validUntil, not removed: what was there stays in the history of the landscape.',
      "refines may name only an interface between the applications that the line's own ends belong to, in the same direction; null detaches it.",
      'planId in connections.list says that a plan dates the line. Change its days there, with plan.port.',
    ],
    inputSchema: fields({ id: ID('connection'), ...CONNECTION_FIELDS }, ['id']),
  },
  'connections.update': {
    tier: 'write',
    description:
      'Changes several connections as connection.update does, as one undo step: every change lands or none does.',
    rules: [
      'Each item changes as connection.update says: only the fields given, and null clears one.',
      'One item that is refused refuses all of them; the detail says which one, counted from 0.',
      'For changes of different sorts that belong together, use batch.',
    ],
    inputSchema: fields(
      {
        items: records(
          'The connections, each with the fields that change.',
          { id: ID('connection'), ...CONNECTION_FIELDS },
          ['id'],
        ),
      },
      ['items'],
    ),
  },
  'connection.remove': {
    tier: 'write',
    description: 'Removes a connection, with its route on every diagram.',
    inputSchema: fields({ id: ID('connection') }, ['id']),
  },
  'connections.remove': {
    tier: 'write',
    description: 'Removes several connections, with their routes on every diagram, as one undo step.',
    inputSchema: fields({ ids: strings('The ids of the connections.') }, ['ids']),
  },
  'interface.accept': {
    tier: 'write',
    description:
      'Draws the application-level interface that a set of container-level lines implies, and makes them all part of it, as one step. roadmap.check reports such sets as impliedInterface. The interface takes the first label among the lines, and runs both ways if one of them does.',
    inputSchema: fields({ id: string('The id of any one of the lines.') }, ['id']),
  },
  'relation.add': {
    tier: 'write',
    description:
      "Joins two elements with a typed relation and answers its id. One end may be another scope's. Give it dates when it holds for a while only. What flows between applications is connect's.",
    rules: [
      'Read the type as a sentence: source, type, target. An application supports a function; a unit is assigned to what it answers for; a platform realises a platform service.',
      'uses and hostedOn start at an application or a component. An application that has components is not hosted itself: its components are. technology.use writes all that one of them uses at once.',
      'interacts joins two units, and mode says how they work together.',
      'At least one end must be of this scope. Take the id of the other from register.list, technology.list or elements.list with scope.',
      'Without dates it holds as long as both its ends are there.',
      'sameLabel in the answer names the relations that said the same of the two already: take the new one back with undo.',
    ],
    inputSchema: fields(
      {
        type: RELATION_TYPE,
        sourceId: ID('element it starts at'),
        targetId: ID('element it ends at'),
        ...RELATION_FIELDS,
      },
      ['type', 'sourceId', 'targetId'],
    ),
  },
  'relation.update': {
    tier: 'write',
    description:
      "Changes what a relation means, what it says or the days it holds. Only the fields given change; null clears one. The protocol, direction and look of a flow are connection.update's.",
    rules: [
      'The ends do not change: add the relation anew and remove this one.',
      'Another type is held to the same rules about its ends as a new relation.',
      'mode is for interacts only, and goes when the type becomes another.',
      'A relation that ends is given validUntil, not removed: what was there stays in the history of the landscape.',
    ],
    inputSchema: fields({ id: ID('relation'), type: RELATION_TYPE, ...RELATION_FIELDS }, ['id']),
  },
  'relation.remove': {
    tier: 'write',
    description: 'Removes a relation of any type, with its route on every diagram.',
    inputSchema: fields({ id: ID('relation') }, ['id']),
  },
  'technology.use': {
    tier: 'write',
    description:
      'Says, whole, what an application or a component uses: its platform services and platforms, as one step. What is not in the list is taken off. One that another scope keeps arrives as a local copy. Answers the relations written and removed.',
    rules: [
      'Read connections.list for the element first, and send back all that is to stay.',
      'A use that has ended stays as history; one that is wanted again starts anew.',
      'Name a platform service where there is one: it says what is used, and the platforms behind it may change. Name a platform only for what is used without a service in between.',
      'Where a component runs is another thing, said with relation.add and the type hostedOn.',
    ],
    inputSchema: fields(
      {
        elementId: ID('application or component'),
        targetIds: strings(
          'The ids of all it uses, from technology.list; an empty list takes every one off.',
        ),
      },
      ['elementId', 'targetIds'],
    ),
  },
} satisfies ToolFamily
