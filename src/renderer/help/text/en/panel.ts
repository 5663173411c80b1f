import type { ChapterText } from '../helpText.ts'

export const panel: ChapterText = {
  title: 'Read and change the details',
  intro:
    'Whatever you choose on a board shows its details at the side: a card, a line, a group, or several at once. With nothing chosen, the panel tells of the view itself.',
  picture: 'The details of an application',
  sections: {
    'panel.edit': [
      'Change what is known of an element',
      'Press a value to change it. It is kept as soon as you leave the field. What is still empty waits behind the plus under the other facts.',
      'The panel at the side, on the tab {inspector.properties}.',
      [],
      'You learn that the meter register is built in Java: press {register.colTechnology} and type it.',
    ],
    'panel.dates': [
      'Say when something comes and goes',
      'Give an application its lifecycle and the days on which it goes live and retires. Boards, the roadmap and the checks reckon with them.',
      '{field.lifecycle}, in the panel at the side.',
      [],
      'The meter bench retires at the end of 2034. From then on it is gone from every board that shows a later day.',
    ],
    'panel.owner': [
      'Say who owns an application',
      'An application belongs to one unit. A name in words counts as well, but then nobody finds it from the unit.',
      '{field.owner}, in the panel at the side.',
      ['Press the field and type the name of a unit.', 'Choose it from the list.'],
      'The Metering team owns the meter register, so its product owner answers for it.',
    ],
    'panel.aspects': [
      'Judge how well an application is looked after',
      'Aspects such as security, continuity and support each get a mark: {aspect.managed}, {aspect.partial} or {aspect.atRisk}. The marks stand on the card, so a board shows at once where care is missing.',
      '{section.operationalAspects}, in the panel at the side.',
      [
        'Press an aspect and choose how it stands. Add in a few words why.',
        'Choose under {menu.diagramSettings}, in the menu of the view, which aspects its cards show.',
      ],
      'Support of the meter register is at risk: only two people know it.',
    ],
    'panel.line': [
      'Describe a line',
      'Say what a line carries, in which direction, and by which technique. You can also say from when until when it is there.',
      'The panel at the side, with a line chosen.',
      [],
      'From Meter register to Billing: “readings to bill”, every night, as a file.',
    ],
    'panel.group': [
      'Set up a domain group',
      'Change the name and the colour of a group, see what is in it, or tidy only this group.',
      'The panel at the side, with a group chosen: press its name on the board.',
      [],
      'The group “Use” gets a colour of its own, so that people recognise it on every board.',
    ],
    'panel.multi': [
      'Change several elements at once',
      'What you change in the panel then changes for all that are chosen, in one step.',
      'The panel at the side, with several cards chosen.',
      ['Hold {key:Shift} and press the cards.', 'Change a value in the panel.'],
      'Six applications get the same owner in one go.',
    ],
    'panel.thisView': [
      'See what stands on a view',
      'With nothing chosen, the panel counts what is on the view, and lists the plans and the records that have to do with it.',
      'The panel at the side: press an empty spot on the board.',
      [],
      'You see that two plans change something on this board, and open the first.',
    ],
    'panel.comments': [
      'Talk about it',
      'A comment belongs to a record and never changes it. Others can reply to it.',
      '{comments.title}, in the panel at the side and on most pages.',
      ['Write your comment.', 'Press {comments.send}.'],
      '“Is this still true after the move?” The owner reads it where it belongs, and replies.',
    ],
    'panel.elsewhere': [
      'When another scope keeps the details',
      'A scope can draw what another scope defines. Its name and details then follow that scope, and are changed there.',
      'At the top of the panel, which names the scope.',
      ['Press the name of the scope to go there.'],
      'Billing stands on the board of Metering. Whoever wants to change its owner does that in Billing.',
    ],
    'panel.appearance': [
      'Change how it looks',
      'Choose a logo, a colour or a shape. For a line: how it bends, and which arrowheads it has.',
      '{tab.appearance}, in the panel at the side.',
      [],
      'The logo of the vendor makes a card easy to find.',
    ],
    'panel.kind': [
      'Change the kind of an element',
      'An application may turn out to be a platform. It keeps its name, its lines and its place.',
      '{menu.changeKind}, in the menu of a card.',
      [],
      '“Message exchange” was drawn as an application, but others build on it: make it a platform service.',
    ],
  },
}
