import type { ChapterText } from '../helpText.ts'

export const board: ChapterText = {
  title: 'Draw a landscape',
  intro:
    'A landscape shows the applications of a scope, who uses them, and what runs between them. You place the cards; the app finds the way for the lines.',
  picture: 'A board, with the details of the chosen card beside it',
  worked: {
    title: 'your first three cards',
    steps: [
      'Make a landscape: press {frame.newView}, the plus behind the tabs, and choose {org.newBoardLandscape}.',
      'Press {bar.add}, choose {kind.application}, type **Billing** and press {key:Enter}. Add **Customer portal** and **Meter register** in the same way.',
      'Point at Meter register, and drag from its edge to Billing. Press {edge.labelHint} on the line, and type what it carries: **readings**.',
      'Press {bar.arrange} and choose {bar.tidy}.',
    ],
  },
  sections: {
    'board.add': [
      'Add a card',
      'Type a name, and the app looks whether it exists already. What another scope defines is drawn here too, without being written down twice.',
      '{bar.add}, at the left of the bar over the board.',
      [
        'Choose what it is, such as {kind.application}, and type its name. {key:Tab} still changes the kind.',
        'Choose what is found, or press {key:Enter} for something new.',
        'Drag the card to where it belongs. People, ways in and outside systems have their own areas at the edges.',
      ],
      'You add “Land register”, which belongs to the municipality, and drag it to {zone.externalSystems}.',
    ],
    'board.connect': [
      'Connect two cards',
      'A line says that something goes from one to the other: data, a call, a file, a phone call.',
      'At the edge of a card.',
      [
        'Point at the card where it begins.',
        'Drag from its edge to the other card, and let go.',
        'Press {edge.labelHint} on the line, and type in a few words what it carries.',
      ],
      'From Reading collector to Meter register: “readings”.',
    ],
    'board.tidy': [
      'Tidy the board',
      'The app sets all cards and lines anew, so that lines are short and cross as little as possible. It is one step, which undo takes back.',
      '{bar.tidy}, under {bar.arrange}.',
      [
        'Choose a direction and how much space there is between cards.',
        'Say what has to stay where it is, such as domain groups or lines drawn by hand.',
        'Press {bar.tidy}.',
      ],
      'After a workshop with forty cards the board is a tangle. Tidy it first, and move three cards by hand.',
    ],
    'board.group': [
      'Put cards into a group',
      'A domain group is a named area around cards that belong together.',
      'The menu of the chosen cards: {menu.groupIntoDomainGroup}.',
      [
        'Hold {key:Shift} and press each card.',
        'Open the menu with the right mouse button and choose {menu.groupIntoDomainGroup}.',
        'Give the group a name. Later you can drag cards in and out.',
      ],
      'Photo reader and Reading collector come together in the group “Reading”.',
    ],
    'board.inside': [
      'Look inside an application',
      'An application can have a view of its own with its containers: the screens, services and stores that it is made of.',
      'The menu of an application: {menu.createContainer}, or {menu.openContainer} once there are any.',
      [
        'Add the containers, and connect them with each other.',
        'Drag the end of a line from outside onto the container that answers it.',
      ],
      'Inside Meter register you draw the register itself, its search and the nightly import.',
      '{key:Mod+ArrowDown} goes inside, {key:Mod+ArrowUp} comes out again',
    ],
    'board.show': [
      'Choose what the cards tell',
      'Descriptions, status marks, lifecycle, labels on lines: show what matters for this conversation, and leave out the rest.',
      '{bar.show}, in the bar over the board.',
      [],
      'For the directors you turn off the labels, and leave the status marks.',
    ],
    'board.colour': [
      'Colour the board by a question',
      'Ask the whole board one question: who owns it, in which phase is it, what does it run on? The key at the bottom says what each colour means.',
      '{kit.colour}, in the bar over the board.',
      ['Choose a question.', 'Press {kit.key.keep} in the key, if everybody is to see the board like this.'],
      'Coloured by owner, the two applications that nobody owns stand out at once.',
    ],
    'board.day': [
      'Look at another day',
      'The board can show how things will stand after a plan, or how they stood before. You only look: nothing changes.',
      '{kit.day}, in the bar over the board.',
      [
        'Choose one of the days that matter here, or {kit.day.choose}.',
        'Press {frame.lookingToday} in the band to return, or {frame.lookingKeep} to let the view always show that day.',
      ],
      'On 1 January 2035 the meter bench is gone, and a line still ends at it.',
    ],
    'board.picture': [
      'Save a picture',
      'Instead of a screenshot: the whole board as it stands, with a key and, if you like, a strip with title, author and date.',
      '{bar.export}, at the right of the bar over the board, or {chart.export} over other views.',
      ['Choose what goes along: labels, key, a list of all lines.', 'Press {export.confirm}.'],
      'For the slides of tomorrow you save the board in light colours, without line labels.',
      '{key:Mod+P}',
    ],
    'board.align': [
      'Align cards',
      'Put the edges or centres of several cards in one line, or give them equal space.',
      'The menu of the chosen cards: {menu.align} and {menu.distribute}.',
      [],
      'Four cards stand nearly level. Choose them, and align their top edges.',
    ],
    'board.copy': [
      'Copy cards',
      'Copy cards with the lines between them, to this board or another one.',
      'The menu of the chosen cards.',
      [],
      'You copy the group “Reading” to a new board for the project.',
      '{key:Mod+C} copies, {key:Mod+V} pastes, {key:Mod+D} duplicates',
    ],
    'board.find': [
      'Find a card on this board',
      'The search reads names, categories, vendors and technologies.',
      '{bar.find}, at the right of the bar over the board.',
      [],
      'Where is everything that runs on Java? Type “java”.',
    ],
    'board.remove': [
      'Remove a card, or delete it',
      'Take a card off this board, and the element stays in the scope and on other boards. Or delete the element everywhere, with its lines. The app asks which one you mean.',
      'The menu of a card: {menu.removeFromDiagram} or {menu.deleteFromModel}.',
      [],
      'Billing matters to this scope, but not on this board: take it off.',
      '{key:Delete}',
    ],
    'board.route': [
      'Lead a line yourself',
      'Lines find their own way around cards. Where you know better, drag a bend; that line then stays as you drew it.',
      'The menu of a line.',
      [
        'Choose the line and drag one of its handles.',
        'Choose {menu.resetRoute} to let the app find the way again.',
      ],
      'Two lines lie so close that they read as one. Drag one of them aside.',
    ],
    'board.view': [
      'Rename, duplicate or delete a view',
      'A duplicate can also show the scope as it will be on another day.',
      'The arrow on the tab of the view.',
      [],
      'From “Metering today” you make “Metering in 2035” with {menu.duplicateDiagramAsOf}.',
    ],
    'board.zoom': [
      'Zoom and move',
      'From far you read names and colours, from near everything else.',
      'The bar at the bottom left of the board.',
      [],
      'You have lost your cards: {kit.dock.fit} shows the whole board.',
      '{key:Shift+1} shows everything, {key:Shift+2} is the actual size',
    ],
  },
  background: [
    {
      title: 'The areas of a landscape',
      text: `A landscape has a middle and four bands around it.

- **{zone.actors}**: who works with the systems.
- **{zone.inputChannels}**: how they come in, such as a website or a phone line.
- **{zone.landscape}**: the applications themselves.
- **{zone.externalSystems}**: systems of others.
- **{zone.management}**: what everything leans on, such as sign-in or backup.

Drag the edge of a band to give it more room.`,
    },
  ],
}
