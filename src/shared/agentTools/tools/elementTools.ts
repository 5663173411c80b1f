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
      'Adds an element and draws it where a board draws its kind: on the diagram on screen, in the band of its kind, unless you say otherwise. Business kinds, such as a function, are records and drawn nowhere. Answers the id and where it was drawn. Look in elements.list, and for an application in register.list, whether it is there already; one of another scope is brought in, not added. sameName in the answer names what was there with that name.',
    rules: [
      'An application, a component, an actor, a platform and a platform service are drawn. A step, a function and a process are records, which sheets and maps show by themselves.',
      'drawn false says that it was drawn nowhere, and reason why.',
      'A platform or a platform service lands in the management band, and an application from outside in the band of external systems, unless zone says otherwise.',
      'An actor with a unitTypeId is a unit. The scopes that it serves take its type where they have none that fits; scopeTypes says which, and whether it was written. A batch gives no scope a type.',
      'Where its type may not sit, a unit is added all the same and the answer says misplaced: tell the person.',
      'A step without parentId is a journey: name it as journeyId of a sheet with diagram.update, and add its phases as steps under it.',
      'Where what sameName names is the same thing, take the new one back with undo and use the one that was there.',
      'What another scope keeps is not added again. A function of a scope above is taken up with function.claim, and a platform of another scope with technology.use.',
      'An application or an actor of another scope is brought onto the board by a person, by Add and then “Use what there is already”. Ask them; from then on you can draw and connect it here.',
    ],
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
      "Changes an element's fields: only those given change, and null clears one that may be empty. Dates run live, retiring, retired; a loop of parentId is refused; a unit's parentId moves it anywhere in the organisation. Where its card sits is element.place's.",
    rules: [
      'A local copy of an element that another scope defines is changed in that scope; element.describe says which one.',
      'A unit may sit in any unit of the organisation. Where its type may not sit there, it moves all the same and the answer says misplaced: tell the person. A unit that a plan has moved already is moved in that plan (plan.move).',
      'aspects changes only the keys given; scopes and extraSlots replace their lists.',
      'partyId names an actor of this scope or of one above. On an application it is the unit that owns it.',
      'Dates are facts about the landscape. A change that is still to come belongs in a plan as well (plan.create), which says why and what else goes with it.',
      'scopeTypes in the answer names the scopes whose type follows that of a unit which now serves them; set says whether it was written. A batch gives no scope a type.',
    ],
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
      'Removes an element from the model, with its connections, its places on every view and its container view, as one undo step. A unit goes with its assignments, which are answered with the plans that still name it, and the units inside it move up where they may sit. To take it off one diagram only, call element.undraw.',
    rules: [
      'An element that was replaced is not removed but retired: give it retiredOn and successorId with element.update, and it stays in the history of the landscape.',
      'An application with components is refused: remove or move them first.',
      'A unit goes with its assignments in every scope. The units inside it move up by themselves where their type may sit there.',
      'Where it may not, the call is refused with the choices (agent.unitsInside). Put them to the person as they stand, and pass on what they chose in units; never choose for them.',
      'A removal that changes other scopes as well is called on its own, not in a batch or a script. Undo does not bring it back (alsoChanged names those scopes): tell the person before.',
    ],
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
      'Gives an aspect a numeric scale for the whole organisation, or changes the one it has. The organisation must be the scope open. Ask before changing one in use.',
    rules: [
      'The scales hold for every function in every scope, and functions are rated with element.rate.',
      'Only what is given changes: a new label keeps the range and the code.',
      'With another range the ratings outside of it count no more, and the others mean something else. Tell the person so before you change a scale in use.',
      'key never changes. For another name of the same aspect, give the same key with another label.',
    ],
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
      'Takes up a function (an area, a grouping or a capability) of a scope above this one: it appears as a local copy on the business sheet of this scope, and nothing is written above. Answers where it landed.',
    rules: [
      "It is the domain's own statement that it takes the function up, so call it in the scope of that domain. Handing a function to a domain is said above, with element.update and scopes; neither writes the other.",
      'Only a function that a scope above defines can be taken up. already says that this scope has it.',
      'The copy shows what the scope above says and is changed there. What this domain adds is filed under it: element.add with parentId.',
      'Where the scope has several business sheets, the refusal names them; say with diagramId which one shows it.',
    ],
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
      'Says what depends on one platform, and so what would be left standing if it went: what is filed under it, what it stands on, what runs on it, what uses it and the interfaces that cross it.',
    rules: [
      'It counts what stands on the platform and on every platform filed under it, in every scope.',
      'hosted runs there, users binds to it directly, and an application in standing with via comes through a service that the platform delivers.',
      'landings are the interfaces of components that run there: what crosses the platform, and would stop with it.',
      'It reads the landscape as it is today. What is dated to end later still counts.',
    ],
    inputSchema: fields({ platformId: ID('platform') }, ['platformId']),
  },
  'service.report': {
    tier: 'read',
    description:
      'Says what depends on one platform service, and so what would be stranded if it were withdrawn: who maintains it, whether it is shared, what realises it, and its consumers by application and scope.',
    rules: [
      'consumers has one entry for each application that uses the service, with via where one of its components does.',
      'comesWithHosting names applications that only run on a platform which delivers the service: nobody said that they use it. Ask before you count on it.',
      'stranded are the consumers that still use it on the day it is retired. Without such a day, nothing is stranded yet.',
    ],
    inputSchema: fields({ serviceId: ID('platform service') }, ['serviceId']),
  },
  'roadmap.check': {
    tier: 'read',
    description:
      "Lists what the dates in a scope's landscape contradict: elements that retire with live connections or without a successor, successors that come late, connections that outlast an end, overdue plans, and interfaces that container-level lines imply, which interface.accept draws. It cannot tell whether the landscape itself is out of date.",
    rules: [
      'A finding is a contradiction between dates, never a judgement on which of them is wrong. Ask the person, and change the date that they name.',
      'An element that retires with live connections: end these with a plan (plan.port), or move the date.',
      'One that retires without a successor: name it in successorId, or leave it when nothing replaces it.',
      'impliedInterface says that components of two applications are connected and the applications are not. interface.accept draws the line between these.',
      'checks.list finds more than dates, and over all scopes.',
    ],
    inputSchema: NO_ARGUMENTS,
  },
} satisfies ToolFamily
