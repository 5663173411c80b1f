import { fields, integer, number, string, word } from '../argumentForms.ts'
import { ELEMENT_FIELDS } from '../sharedFields.ts'
import { ID, NO_ARGUMENTS } from '../toolSpec.ts'
import type { ToolFamily } from '../toolSpec.ts'
import { TOOL_ELEMENT_KINDS, ZONES } from '../wordLists.ts'

/** Elements, the scales they are rated on, and reports about them. */
export const elementTools = {
  'elements.list': {
    tier: 'read',
    description:
      "Lists a scope's elements, or those drawn on one diagram: actors (units are actors with a unit type), journey steps, functions, processes, applications, components, platforms and platform services. Each with its id, name, kind and main facts. element.describe says all about one.",
    inputSchema: fields({
      diagramId: string('Only the elements drawn on this diagram, by id.'),
      parentId: string('Only the elements inside this one, by id.'),
      kind: word('Only this kind.', TOOL_ELEMENT_KINDS),
      query: string('Only elements whose name, category, vendor or technology holds these words.'),
    }),
  },
  'element.describe': {
    tier: 'read',
    description:
      'Says all about one element: its fields, its parent, its connections, where it runs and what it uses, every view it is drawn on and where, the decisions about it and the open observations on it. standIn marks a local copy of an element that another scope defines; it also says who defines, declares and draws it, and who took up a function.',
    inputSchema: fields({ id: ID('element') }, ['id']),
  },
  'element.add': {
    tier: 'write',
    description:
      'Adds an element and draws it where a board draws its kind: on the diagram on screen, in the band of its kind, unless you say otherwise. Business kinds, such as a function, are records and drawn nowhere. Answers the id and where it was drawn. Look in elements.list, and for an application in register.list, whether it is there already. (rules.read)',
    inputSchema: fields(
      {
        ...ELEMENT_FIELDS,
        kind: word('What it is; default application.', TOOL_ELEMENT_KINDS),
        parentId: string(
          "The id of what contains it: a component's application, a function's area, a step's phase, an actor's group.",
        ),
        diagramId: string('The diagram to draw it on; default the one on screen.'),
        zone: word("The band of a landscape to draw it in; default the kind's own.", ZONES),
        domainGroup: string('The domain group of a landscape to file it under, by name.'),
        x: number(
          'Its left edge on the diagram. Rather than guess a spot, leave it out and call placeNextTo.',
        ),
        y: number('Its top edge on the diagram.'),
      },
      ['name'],
    ),
  },
  'element.update': {
    tier: 'write',
    description:
      "Changes an element's fields: only those given change, and null clears one that may be empty. Dates run live, retiring, retired; a loop of parentId is refused; a unit's parentId moves it anywhere in the organisation. Where its card sits is element.place's. (rules.read)",
    inputSchema: fields(
      {
        id: ID('element'),
        ...ELEMENT_FIELDS,
        parentId: string(
          "The id of what contains it now; a unit's parent may be any unit of the organisation. Null puts it at the top.",
        ),
      },
      ['id'],
    ),
  },
  'element.remove': {
    tier: 'write',
    description:
      'Removes an element from the model, with its connections, its places on every view and its container view, as one undo step. A unit goes with its assignments, which are answered, and the units inside it move up where they may sit. To take it off one diagram only, call element.undraw. (rules.read)',
    inputSchema: fields(
      {
        id: ID('element'),
        units: string(
          'For a unit whose units inside may not move up: "into:<id>" moves them into another unit of its type, "up" moves them up anyway and shows them as misplaced, "delete" removes them with all under them and their assignments. Only what the person chose.',
        ),
      },
      ['id'],
    ),
  },
  'element.rate': {
    tier: 'write',
    description:
      'Rates a function (an area, a grouping or a capability) on one aspect that has a scale. Called in the scope that defines the function, never on its local copy elsewhere. Rate what the person gave you a reason for, not a guess.',
    inputSchema: fields(
      {
        id: ID('function'),
        aspect: string('The key of the aspect, from aspectScales.list.'),
        value: integer('A whole number on the scale, or null to take the rating away.'),
      },
      ['id', 'aspect', 'value'],
    ),
  },
  'aspectScales.list': {
    tier: 'read',
    description:
      'Lists the aspects that the organisation rates functions on: the key, the name and the lowest and highest value of each. The same whatever scope is open.',
    inputSchema: NO_ARGUMENTS,
  },
  'aspectScale.set': {
    tier: 'write',
    description:
      'Gives an aspect a numeric scale for the whole organisation, or changes the one it has. The organisation must be the scope open. Ask before changing one in use. (rules.read)',
    inputSchema: fields(
      {
        key: string('What the ratings are filed under. It stays the same when the name changes.'),
        label: string('The name of the aspect.'),
        code: string('What a tight cell shows, where the letters taken from the name would be wrong.'),
        min: integer('The lowest value; default 1.'),
        max: integer('The highest value, above min; default 5.'),
      },
      ['key', 'label'],
    ),
  },
  'aspectScale.remove': {
    tier: 'write',
    description:
      'Takes the scale of an aspect away. The ratings stay on the functions and read as unrated; setting the scale again brings them back.',
    inputSchema: fields({ key: string('The key of the aspect, from aspectScales.list.') }, ['key']),
  },
  'function.claim': {
    tier: 'write',
    description:
      'Takes up a function (an area, a grouping or a capability) of a scope above this one: it appears as a local copy on the business sheet of this scope, and nothing is written above. Answers where it landed. (rules.read)',
    inputSchema: fields(
      {
        id: string('The id of the function, as elements.list names it in the scope above.'),
        diagramId: string('The business sheet to draw it on, where the scope has several.'),
      },
      ['id'],
    ),
  },
  'platform.report': {
    tier: 'read',
    description:
      'Says what depends on one platform, and so what would be left standing if it went: what is filed under it, what it stands on, what runs on it, what uses it and the interfaces that cross it. (rules.read)',
    inputSchema: fields({ platformId: ID('platform') }, ['platformId']),
  },
  'service.report': {
    tier: 'read',
    description:
      'Says what depends on one platform service, and so what would be stranded if it were withdrawn: who maintains it, whether it is shared, what realises it, and its consumers by application and scope. (rules.read)',
    inputSchema: fields({ serviceId: ID('platform service') }, ['serviceId']),
  },
  'roadmap.check': {
    tier: 'read',
    description:
      "Lists what the dates in a scope's landscape contradict: elements that retire with live connections or without a successor, successors that come late, connections that outlast an end, overdue plans, and interfaces that container-level lines imply, which interface.accept draws. It cannot tell whether the landscape itself is out of date. (rules.read)",
    inputSchema: NO_ARGUMENTS,
  },
} satisfies ToolFamily
