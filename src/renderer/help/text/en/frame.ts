import type { ChapterText } from '../helpText.ts'

export const frame: ChapterText = {
  title: 'Find your way',
  intro:
    'An organisation is a tree of scopes: domains, programmes, teams. Each scope has a home, its own views, and the decisions, observations and plans that belong there. The two bars at the top stay the same wherever you are.',
  picture: 'The home of a scope, between the tree and the bars',
  worked: {
    title: 'from the organisation to one application',
    steps: [
      'Press {key:Mod+K} and type “meter”.',
      'Choose the application **Meter register**. The board on which it is drawn opens, and the card is chosen.',
      'Read about it at the side. Then press the name of the scope in the bar at the top to see what else is kept there.',
      'Press {shell.back} to return to where you were.',
    ],
  },
  sections: {
    'home.read': [
      'Read the home of a scope',
      'A home says what this part of the organisation is, which unit looks after it, what asks for attention, and what is kept here. Every line on it is a way in.',
      '{frame.home}, the first tab in the second bar.',
      [],
      'The home of Metering shows that one finding has to be fixed. Press it, and you see which one and what to do.',
    ],
    'frame.find': [
      'Find anything',
      'One search finds scopes, applications, people, decisions, texts and commands, in every scope that you may read.',
      '{frame.find}, in the middle of the first bar.',
      [
        'Type a name, a number or a word from a text.',
        'Walk through what is found with the arrow keys; what is chosen shows beside the list.',
        'Press {key:Enter} to go there.',
      ],
      'You remember a decision about readings, but not where it was made. “readings” finds it.',
      '{key:Mod+K}',
    ],
    'frame.tree': [
      'Use the scope tree',
      'The tree shows how the scopes lie in each other, and how much each one holds. Under it stand the pages of the organisation as a whole.',
      'At the left. {frame.treeToggle}, in the first bar, shows and hides it.',
      [
        'Press a scope to go to its home.',
        'Choose {org.treeWithWork} to leave out the scopes in which nothing is kept.',
        'Point at a scope and press its dots for everything that can be done with it.',
      ],
      'You look for the team that answers for billing: type “bill” in {frame.findScope}.',
      '{key:Mod+\\}',
    ],
    'frame.places': [
      'Go to decisions, observations and plans',
      'What a scope keeps besides its views has a place of its own. The places stand at the right of the second bar, in the same order in every scope.',
      '{common.documentation}, {common.decisions}, {common.observations} and {common.roadmap}, and the others under {frame.more}.',
      [],
      'While you look at the board of Billing, press {common.decisions} to see what was decided there.',
    ],
    'scope.new': [
      'Make a scope',
      'Make a scope for each part that has work of its own: a domain, a programme, a team. A name is enough.',
      '{picker.newScope}, on the home of the scope in which it is to lie.',
      [
        'Type its name.',
        'Say what it lies under and, if you know, of what type it is and which unit serves it.',
        'Tick {picker.withBoard} if you want to draw at once.',
      ],
      'Under Customers you make a scope for each of its four teams.',
    ],
    'frame.newView': [
      'Make a view',
      'A view shows the scope from one side. Some you draw yourself, others the app draws from what the scope holds, and keeps up to date.',
      '{frame.newView}: the plus behind the tabs of the views.',
      [
        'Choose what you want to see: a landscape of applications, a sheet of capabilities, an organisation chart, a technology landscape, a map or a drawing.',
        'Give it a name.',
      ],
      'For a meeting about ageing systems you make a technology landscape. It is filled as soon as it opens.',
    ],
    'scope.settings': [
      'Change what a scope says of itself',
      'Name, description, type, links and where the scope lies. Each field is kept as soon as you leave it, and undo takes it back.',
      '{frame.more}, then {settings.title}.',
      [],
      'The team got a new name: change it here, and it reads right in the tree, on its home and on pictures.',
    ],
    'frame.activity': [
      'See what was done',
      'A list of the latest steps, with who took them: you, a colleague or an agent.',
      '{shell.activity}, in the first bar.',
      ['Press a line to go to what was changed.'],
      'Back from lunch, you see that a colleague has moved two cards and accepted a decision.',
    ],
    'frame.undo': [
      'Take a step back',
      'Everything that you do to a scope is a step that can be undone, also a large one. A change that reached other scopes as well says why it cannot be undone here.',
      '{menu.undo} and {menu.redo}, in the first bar.',
      [],
      'Tidying the board was no improvement. One press, and every card is back in its place.',
      '{key:Mod+Z} undoes, {key:Mod+Shift+Z} does it again',
    ],
    'frame.shortcutsSheet': [
      'See every key',
      'A sheet lists the keys that work everywhere, and those of a board.',
      '{menu.shortcuts}, in the {frame.help} menu.',
      [],
      'You group cards all day, and look up whether there is a key for it.',
      '{key:?}',
    ],
    'prefs.page': [
      'Set up the app for yourself',
      'Language, light or dark mode, text size, how close rows stand, and what boards show. These choices are yours alone and apply at once.',
      '{menu.preferences}, in the {menu.file} menu, on a Mac in the menu of the app. In a browser, this menu stands at the end of the first bar.',
      [],
      'You share your screen in a bright room: choose {menu.themeLight} and a larger text.',
      '{key:Mod+,}',
    ],
    'frame.back': [
      'Go back to where you were',
      'The app remembers the places you have been to, with what was chosen there.',
      '{shell.back} and {shell.forward}, at the start of the first bar.',
      [],
      'From a board you followed a link to a decision. {shell.back} brings you to the board again.',
      '{key:Cmd+[|Alt+Left} and {key:Cmd+]|Alt+Right}, in the desktop app',
    ],
    'frame.help': [
      'Open the help at the right page',
      'The help opens at the text about the screen that you are on. A question mark on a panel opens what is said of that panel.',
      'The question mark in the first bar: {frame.helpHere}.',
      [],
      'You see a roadmap for the first time. Press the question mark, and read what its bars mean.',
      '{key:F1}',
    ],
    'frame.textSize': [
      'Make the text larger or smaller',
      'Bars, panels, lists and pages follow the font size that you choose. A board keeps its own type: zoom in to read it.',
      'The two letters A in the first bar.',
      [],
      'On a projector you choose 125%.',
    ],
    'frame.share': [
      'Send somebody a link to this place',
      'Whoever may open the same work comes to the very place that you are looking at.',
      '{menu.shareLink}, in the {menu.file} menu. In a browser, this menu stands at the end of the first bar.',
      [],
      'You ask a colleague to look at one decision, and send her the link instead of an explanation.',
    ],
    'scope.move': [
      'Move a scope',
      'A scope can move to another place in the tree, with everything in it and below it. Links to its old address no longer work then.',
      '{org.rowMove}, in the menu of the scope in the tree.',
      ['Choose the scope that it is to lie under.'],
      'A team moves from Customers to Field service, and takes its boards and plans along.',
    ],
    'scope.remove': [
      'Remove a scope',
      'It goes with everything in it and every scope below it. Save a copy first if you are not sure.',
      '{org.rowDelete}, in the menu of the scope in the tree.',
      [],
      'The scope in which you tried things out is no longer needed.',
    ],
    'scope.servedBy': [
      'Say which unit looks after a scope',
      'Then the home names who owns this part, and the checks can tell when nobody does.',
      '{org.servedBy}, on the home of the scope.',
      ['Press {org.servedByAdd}.', 'Choose a unit.'],
      'The Metering team serves Metering, so its lead is the owner of that domain.',
    ],
  },
  background: [
    {
      title: 'Scopes, and what they share',
      text: `Each scope keeps its own records. Still nothing has to be written down twice:

- An application, a unit or a function is **defined in one scope**. Other scopes can draw it too, and then follow that definition: a new name shows everywhere.
- Decisions and principles of a scope **hold for the scopes below it**.
- Plans of a scope show in the scopes above once they are marked as initiatives.

The pages under {frame.acrossOrganisation} read all scopes at once.`,
    },
  ],
}
