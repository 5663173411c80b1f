/** What an agent reads with a refusal: what it means and what to do instead. Several say what only the person decides. */
export const REFUSAL_SENTENCE: Readonly<Record<string, string>> = {
  'agent.off': 'The app is not accepting agent connections. Turn them on in Connect an agent.',
  'agent.noProject':
    'No scope is open in the app. app.current says whose home is up, scopes.list and views.list say what there is, and app.open opens one; a read with scope set is answered without opening anything.',
  'agent.stopped':
    'The person pressed Stop on the agent banner and ended the session. Do not carry on by yourself: tell them where you got to, and call session.start only when they ask you to continue. Reads still answer.',
  'agent.draftOpen':
    'The person is writing something on the screen that is up — a comment, a new record, or a change in an editor — that is not saved yet, and moving the app would drop it. Do not move the app: tell them, and ask them to save or send it, or to leave it, then call again. Reads, and changes to the open scope, still answer.',
  'agent.readOnly': 'The project is read-only; nothing can be changed.',
  'agent.conflict':
    'The scope was also changed where it is kept, and the person has yet to choose which version stands; until then nothing can be changed. Tell them, and call again once they have chosen. Reads still answer.',
  'agent.unknownTool': 'No such tool.',
  'agent.badArguments': "The arguments do not match the tool's schema.",
  'agent.unknownId':
    'Nothing there has that id or label; the detail says what was looked for. Take ids from the list of that kind of record, or find the record with search.',
  'agent.scopeNotOpen':
    'That scope is not the one open in the app. Most reads over it are answered; a change, a picture, undo and the lists of the session need it open. Open it with app.open, then call again.',
  'agent.unknownScope':
    'That scope is not there, or cannot be read; the detail names it. scopes.list says which paths there are; the empty path is the organisation.',
  'agent.noTree':
    'The tree of scopes cannot be reached from here, so no other scope is read or changed. Go on in the scope open, and tell the person what you could not reach.',
  'scope.isOpen':
    "That scope is open in the workspace, or is filed above the one that is, and its place in the tree is the open session's to change. Call app.open with page home on the scope — or on the one above it, for a move or a removal — then call again.",
  'scope.organisation':
    'The organisation is the root of the tree: it is neither moved nor removed. scope.update describes it.',
  'scope.scopesBelow':
    'Scopes are filed under this one; the detail names those you can see and counts those you cannot. A scope is removed one at a time: remove the ones below first, deepest first, one call each, each meeting this rule itself — or move them elsewhere.',
  'scope.notEmpty':
    'The scope holds work, counted by kind in the detail, and removing it cannot be undone. Tell the person what is in it and ask; never decide it yourself. Only if they then say, in their own words, that it is to go with all of it, call again with removeContents true and their words, quoted, in personSaid.',
  'scope.unreadable':
    'Part of the scope cannot be read here: it is damaged, or a later version of the app wrote it. What removing it would lose is not known, so nothing was removed. Tell the person; it is theirs to look into.',
  'shell.scopeTaken':
    'There is already a scope in that place of the tree. Choose another name, or another parent.',
  'shell.scopeIntoItself':
    'A scope is never filed under itself or under a scope inside it. Choose a parent outside it; scopes.list shows the tree.',
  'shell.badScopePath':
    "No scope can have that path. Take the parent's path from scopes.list, and choose a name with letters or digits in it.",
  'agent.unitsInside':
    'The unit has units inside it whose type may not sit where it sits, so where they go is the person\'s to say. Ask them, naming the choices in the detail, and call element.remove again with units set to "into:<id>" (into another unit of its type), "up" (moved up anyway, shown as misplaced) or "delete" (removed too). Do not choose for them.',
  'agent.inUse':
    "Something still uses that record; the detail names what. Change each of those first, with the person's agreement, or give the record a last day (until) instead.",
  'agent.notAllRead':
    "Whether anything still uses that record cannot be said: not every scope was read, and the detail says which, or why. Nothing was removed. A person can remove it on the operating model's page.",
  'agent.tooLarge':
    'That is more than the app takes at once; the detail says how much it is and what the most is. Work on a smaller diagram, or upload a smaller picture.',
  'agent.locked':
    'That decision record is locked: one that was accepted, rejected or superseded is not rewritten, and one of a scope above is changed there. Propose a new one with decision.propose, naming an accepted one it replaces in supersedes.',
  'agent.notDrawn':
    'The diagram does not show that; the detail says what is missing. diagram.inspect says what is on it, and element.draw draws an element there.',
  'agent.busy': 'The app is still drawing something else. Wait a moment, then make the same call again.',
  'agent.cancelled':
    'The person cancelled it while it ran, and nothing was changed. Ask them before you call it again.',
  'agent.windowHidden': 'The window is hidden or minimised, so nothing can be drawn. Bring it to the front.',
  'agent.noScreen':
    'This build has no window, so it draws nothing, has nowhere to move and keeps no pictures. The read tier answers everything about the landscape; app.current says what there is.',
  'agent.noAnswer': 'The app did not answer in time.',
  'agent.failed':
    'The call failed where it was answered. Asking again fails the same way; tell the person, with the detail, so it can be put right.',
  'agent.planned':
    'Another plan, or a person, closed that interface already; the detail says on which day. Leave it, and ask the person which of the two is right.',
  'agent.stale':
    'The project has changed since the revision this call named. Read it again and decide again.',
  'agent.pageMoved':
    'The list changed since the page that answered this cursor, and the row that page ended on is gone, so where the next page starts is not known. Ask again without cursor for the list as it stands now.',
  'agent.badReference':
    "A step's reference names a step that is not before it, or a field that step did not answer. Refer only to an earlier step, by its place in steps counted from 0, and to a field its answer holds: dry-run the batch (dryRun true) to see what each step answers.",
  'agent.tooManySteps':
    "A batch holds at most 200 steps. Split the work into several batches, each one change the person can tell apart, and pass the revision each answers as the next one's ifRevision.",
  'agent.scriptLimit':
    'The script was stopped at one of its limits, which the detail names, and nothing it did was kept. Ask for less at a time: filter in the calls, or split the work over several scripts.',
  'agent.scriptFailed':
    'The script threw the error in the detail, and nothing it did was kept. Mend it and send it again; api.describe says what each call takes and answers.',
  'agent.notInScript':
    "A script cannot make that call; the detail says why. Make it outside the script, by the tool's own name or with call.",
  'agent.unknownSimulation':
    "No simulation is held under that token: it was run or discarded already, it is older than 15 minutes, the app or the server was restarted, or it is another caller's. Simulate again.",
  'agent.notYours': "The newest step is a person's, not an agent's; it is theirs to undo.",
  'agent.saveFailed':
    'Not everything could be written to where the work is kept; the detail says what went wrong. Do not repeat the change by yourself: tell the person, and read again what is there.',
  'agent.principleCited':
    'Records still cite that principle; the detail says in which scopes. Retire it instead, with principle.update and status retired.',
  'agent.notKeptHere':
    'Where this work is kept cannot keep that part of a record yet, so nothing was written or read. The detail names the argument and says why. Call again without it, and tell the person what was left out and why.',
  'agent.mayNotModerate':
    "That comment is somebody else's, and the person you act for may not remove it. Leave it where it is, or answer it with comment.add and replyTo.",
  'check.ownedElsewhere':
    'A local copy of an element says something that only the scope which defines the element may say. Change it in that scope, which element.describe names.',
  'gesture.barrier':
    'That step wrote two scopes — a record moved between them — so it cannot be undone from here. Move the record back with a gesture of its own.',
  'merge.nothing': 'The merge names no record to fold in. Name at least one in absorb.',
  'merge.merged':
    'One of the records was merged into another already and is history; the detail names it. Name the record it was merged into instead.',
  'merge.archived':
    'One of the observations is archived, and an archived one is not merged; the detail names it. Leave it out, or ask the person whether it is to come back first (observation.archive with restore true).',
  'merge.survivorAbsorbed':
    'The record that is to stay is also among those folded into it. Take it out of absorb.',
  'merge.notADay':
    "The date in values is not a day. Write it as yyyy-mm-dd, or leave it out to keep the survivor's.",
  'merge.unverified':
    'The survivor would be verified, and its body does not say why the team thinks so and how it was verified. Ask the person what confirmed it and write that into values.body in the same call.',
  'merge.mixedTone':
    'A problem and a bright spot are not one thing seen twice, so they are never merged. The detail names the record of the other kind; leave it out of absorb.',
  'merge.linkForbidden':
    'You asked to move a link that may not move; the detail names it and says why. Leave it out of links, or give it move false: it then stays on the absorbed record.',
  'move.sameScope':
    'The observation is in that scope already, so there is nothing to move. If another scope was meant, name its path in to.',
  'move.merged':
    'The observation was merged into another and is history. Move the one it was merged into; observation.read names it.',
  'move.moved':
    'The observation was moved to another scope already, and only a mark of it is left here. observation.read says where it went; go on with it there.',
  'move.archived':
    'The observation is archived, and an archived one stays where it is. Ask the person whether it is to come back first (observation.archive with restore true).',
  'move.taken':
    'That scope holds this observation already, so it is there twice. Merge the two with observation.merge.',
  'move.unknownScope':
    'There is no such scope to move it to. scopes.list says which paths there are; the empty path is the organisation.',
  'reportingLine.self':
    'A role does not report to itself in the same unit, and a holder does not report to their own role in their own unit. Name another role, or another unit.',
  'reportingLine.loop':
    'The solid line would close a loop: following who manages whom from it, along the lines and the nesting, comes back to where it started — the chain, and the day, are in the detail. Ask the person which line in the chain is wrong; a dotted line decides nothing and is never refused.',
  'claim.notAbove':
    "Only a function that a scope above this one defines can be taken up; the detail says where this one is defined. Open a scope under that one, or draw up a function of this scope's own with element.add.",
  'claim.notAFunction':
    'Only a function is taken up: an area, a grouping or a capability. Take its id from elements.list with the scope above.',
  'claim.definedHere':
    'This scope defines that function itself, so there is nothing to take up. Use it as it is.',
  'agent.noRegister':
    'The register of people cannot be reached from here. Where an argument names a person, give their name as text, and tell the person that nobody was looked up.',
  'agent.possibleDuplicate':
    'The register holds somebody who may be this person; the detail lists them. Use their id, or call again with addAnyway when it is truly somebody else — a duplicate made by mistake is merged by a person, not by you.',
  'people.unknown':
    'Nobody in the register has that id. people.list says who there is; person.add adds somebody who is missing.',
  'people.merged':
    'That entry was merged into another one. people.list says into which, under redirects; use that id.',
  'people.nameRequired': 'A person needs a name. Call again with their full name in name.',
  'people.badEmail': 'That is not a work address: one @, something either side of it, no spaces.',
  'people.badDay': 'That is not a day. Write it as yyyy-mm-dd.',
  'people.notActive':
    'That person has left already, on the day that people.list says. If that was a mistake, person.takeBackLeaving takes it back.',
  'people.notLeft':
    'That person has not left, so there is nothing to take back. person.leave is what marks a leaving.',
  'people.forgotten':
    "That person's name was forgotten, and nothing about them can be changed any more. If they are back, ask the person whether to add them anew with person.add.",
  'people.notForgotten':
    'Only somebody whose name was forgotten is removed from the register. Somebody who is gone is marked with person.leave.',
  'people.badMerge':
    'Those two entries cannot be merged: it takes two different people whose names are still known. Leave it to a person, on the People page.',
  'people.mergeAsks':
    'One of the two has left and the other has not, so a person has to say whether they are still here. Ask them to merge the two on the People page.',
  'people.badDistinct': 'It takes two different people to be told apart. Take both ids from people.list.',
  'command.gone':
    'That record is no longer there; somebody may have removed it. Read the scope again and decide again.',
  'command.datesOutOfOrder': 'The lifecycle dates run backwards: live, then retiring, then retired.',
  'command.decisionLocked':
    'That decision is closed, so its words and signers stay. Propose a new one that supersedes it, with decision.propose.',
  'command.refinesEnds':
    'A line can only be part of an interface between the applications that its own ends belong to, in the same direction. Name such an interface in refines, or leave refines out.',
  'command.refinesLevel':
    'Only a container-level line is part of an interface, and only of an application-level one. The line in refines is itself part of another, or this one has parts of its own. Name the application-level interface in refines, or leave it out.',
  'command.hostedOnContainers':
    'That application has components, and it is they that run on a platform. Write the hostedOn relation from the component that runs there.',
  'command.technologyEnds':
    'hostedOn runs from an application or a component to a platform. Name a platform as the target, or use technology.use for what it consumes. What provides a platform service is said the other way round: the platform realises it.',
  'command.interactsEnds':
    'interacts runs from one actor — a unit — to another, never to itself, and its mode is collaboration, service or facilitating.',
  'command.taken':
    'Something in the scope already has that id, so the record you meant to add would have overwritten it. Read the scope again and add it under a free id.',
  'command.notAField':
    'The change names something that a record of this kind does not have. Leave it out and call again.',
  'command.ownedElsewhere':
    'Another scope defines that element, and this one holds a local copy. Change it in the scope that defines it, which element.describe names.',
  'command.aspectsEmpty':
    'A principle has at least one aspect. Say what it claims in aspects; to drop the last aspect, add another one first.',
  'command.aspectNumber':
    'Every aspect has a number of its own, and none is given twice. principle.read says which there are; aspect.add takes the next by itself.',
  'command.titleEmpty': 'The title is blank. Say in a few words what the record is called.',
  'command.sharpenNote':
    'The principle was accepted as it reads, so other words need a reason. Ask the person why it changes, and call again with their reason in note.',
  'command.badGroups':
    'The groups of principles cannot be kept like that: each has a name and an id of its own. principles.list with scope and own true answers them as they are; send the whole list.',
  'command.badScale':
    'Only a function is rated, with a whole number on the scale of the aspect, and a scale runs from a lower whole number to a higher one. aspectScales.list says which scales there are.',
  'command.notCitable':
    'Which kinds cite with which stances: decision supports or deviates; element, plan (transition) and solution support; observation holds, chafes or missing.',
  'command.reasonMissing':
    'A record that deviates from a principle says why. Ask the person for the reason, and call again with it in reason.',
  'command.badBlock':
    'The building block cannot be kept like that: everything in it has a name, and its contexts need only capabilities that the block lists, each at a level from 0 to 4. blocks.list says what it holds now.',
  'command.badEvaluation':
    'The evaluation cannot be kept like that: it weighs each option once, at levels from 0 to 4. evaluation.read says what it holds now.',
  'command.recordedByFixed':
    'Who recorded an observation is written once, when it is recorded, from whoever recorded it; it is never an argument.',
  'command.recordedByNotYours':
    'An observation is recorded in the name of the person you act for, and of nobody else. Leave out who recorded it; who saw it belongs in by.',
  'command.rootExplained':
    'A root cause ends the chain, and another cause explains this one. Unlink that cause first, or make it the root cause instead.',
  'command.rootAddressed':
    'A solution addresses this root cause, and a solution addresses root causes only. Move the solution to another root cause, or unaddress it, first.',
  'command.markFix':
    'A fix is never marked as intended: the model contradicts itself, and the answer is a change to the model. A review or a note is marked by a person, never by a tool.',
  'command.notCommentable':
    'Records of that kind take no comments. Comment on the observation, cause, solution, experiment, element, decision, plan (transition) or principle that it belongs to.',
  'command.unknownRecord':
    'The record that about names is not in the scope open. Take its id from a list of that scope, or ask the person to open the scope that keeps it.',
  'command.badReply':
    'replyTo must name a comment on the same record that is not a reply itself: a thread is one level deep.',
  'command.commentRemoved': 'That comment was removed, and stays so. Say it in a new one, with comment.add.',
}

/** Why a link stays behind when the record it lives on is merged into another. */
export const MERGE_LINK_SENTENCE = {
  self: 'It would name the record it lives on: the survivor cannot explain itself.',
  loop: 'It would close a loop between causes once the records are one, and a loop is not an explanation.',
  root: 'It would explain a root cause, and nothing explains a root cause.',
  upward:
    'It would point up: a cause explains the causes of the scopes below its own, never one of its own scope or above it.',
  sideways: 'It would point sideways: a cause explains the causes of the scopes below its own only.',
  observationBelow:
    'It would name an observation of a scope below, and that scope explains its own observations.',
  merged: 'It names a cause that was merged into another and is history.',
  unknown: 'It names a record of a scope that was not read, or that holds no such record.',
  observationElsewhere:
    'A cause explains observations of its own scope only, and the survivor lives in another.',
  solutionElsewhere: 'A solution addresses causes of its own scope only, and the survivor lives in another.',
  notRoot: 'A solution addresses a root cause only, and the survivor will not be one.',
} as const

/** A refusal as the agent reads it. A key without a sentence stands in its place. */
export function refusalText(refusal: string, detail = ''): string {
  // Asks for an own property because REFUSAL_SENTENCE is a plain object: a lookup of "constructor"
  // would otherwise find the inherited function and print it. A key without a sentence is used as
  // the sentence, so the agent still learns which refusal it met, if only by its key:
  // gesture.unknownId with the detail crm reads gesture.unknownId: gesture.unknownId (crm). Since
  // keys are plain strings here, a misspelt one raises no error and shows up only as such a
  // doubled key.
  const sentence = Object.hasOwn(REFUSAL_SENTENCE, refusal) ? REFUSAL_SENTENCE[refusal] : refusal
  // The key stands first, unchanged, so an agent can match it with the keys that the instructions
  // quote, such as agent.stopped. The detail follows in brackets, and that is what the sentences
  // mean by "the detail": one that refers to it makes sense only if the caller passes it. An
  // absent or empty detail is falsy, so the brackets are dropped with it. agent.unknownTool with
  // element.fly gives agent.unknownTool: No such tool. (element.fly), and without detail it ends
  // after the sentence.
  return `${refusal}: ${sentence}${detail && ` (${detail})`}`
}
