import type { ChapterText } from '../helpText.ts'

export const work: ChapterText = {
  title: 'Keep your work safe',
  intro:
    'Your work is saved by itself, in the place that you chose: this browser, a folder, or a server that you share. The first bar always says whether everything has arrived.',
  picture: 'Where the work is kept, and what can be done with it',
  sections: {
    'frame.status': [
      'See whether everything is saved',
      'The word in the first bar says how your work stands. Press it to read where the work is kept, when it was last saved, and what did not arrive.',
      '{frame.yourWork}, in the first bar: a mark with the name of the place.',
      [],
      'Before you close your laptop you look at the mark. It is green: everything is saved.',
      '{key:Mod+S} saves now',
    ],
    'file.save': [
      'Save a copy as a file',
      'A working file holds the whole organisation, whichever scope is open, with all its pictures. Keep it as a backup, or send it to somebody. Only those who know its password can open it.',
      '{menu.exportWorkingFile}, in the {menu.file} menu. In a browser, this menu stands at the end of the first bar.',
      [
        'Decide whether people’s names go along.',
        'Choose a password. It cannot be looked up anywhere, so keep it well.',
      ],
      'Your work is kept in this browser only. Every Friday you save a copy to be safe.',
      '{key:Mod+Shift+E}',
    ],
    'file.open': [
      'Open a working file',
      'Before anything is replaced, the app asks where the file should go.',
      '{menu.open}, in the {menu.file} menu. In a browser, this menu stands at the end of the first bar.',
      [
        'Choose the file.',
        'Choose {openInto.newPlace} to leave what is open as it is, or let the file take the place of this scope.',
      ],
      'A partner sends you his landscape. You open it in a new place, next to your own.',
      '{key:Mod+O}',
    ],
    'work.folder': [
      'Keep your work in a folder',
      'In a folder your work is plain files. You can sync them, back them up, and keep their history with git. Not every browser may write to folders; the desktop app always can.',
      '{menu.connect}, in the {menu.file} menu. In a browser, this menu stands at the end of the first bar.',
      [
        'Choose an empty folder, or one that holds work already.',
        'Work from this browser can be copied along.',
      ],
      'The team keeps its architecture next to its code, in one repository.',
      '{key:Mod+Shift+O}',
    ],
    'work.move': [
      'Take your work to another place',
      'Work that began in this browser can go on in a folder, or on a server that your team shares.',
      '{frame.moveIt}, in the panel that {frame.yourWork} opens.',
      [
        'Choose the new place.',
        'If your work is not offered to be copied along, save it as a working file, and open that file in the new place.',
      ],
      'You tried it out alone. Now two colleagues join in, and your boards move to the server.',
    ],
    'file.snapshot': [
      'Record a snapshot',
      'A snapshot is a point that you can return to. The app suggests a description from what you changed.',
      '{menu.snapshot}, in the {menu.file} menu. In a browser, this menu stands at the end of the first bar.',
      ['Say in a few words what changed.', 'Press {history.take}.'],
      'Before the large clean-up you record a snapshot: “As agreed in the board of May”.',
    ],
    'file.history': [
      'Look back at what changed',
      'The history tells for each snapshot what was added, changed and removed, by whom and when.',
      '{frame.more}, then {history.title}.',
      [
        'Choose a view or a decision in place of {history.everything}, if only that matters to you.',
        'Press a snapshot to read what changed.',
      ],
      'Since when is the letter press marked as retiring? The history of the scope knows.',
    ],
    'file.restore': [
      'Put back what was',
      'Bring back one view, one text, or the whole scope, as it stood at a snapshot. You can undo it.',
      '{history.title}: open a snapshot.',
      [
        'For the whole scope, choose {history.restoreProject} in the menu of the snapshot.',
        'For one view or one text, choose it in place of {history.everything} first. Then the snapshot offers {history.restore}.',
      ],
      'Somebody deleted the wrong board yesterday. You restore it, and the rest stays as it is.',
    ],
    'work.conflict': [
      'Choose between two versions',
      'When somebody else changed the same scope, nothing is written over. A band at the top lets you choose.',
      'The band {shell.changedElsewhere}, at the top.',
      [
        'Press {shell.saveACopy} if you are in doubt: then nothing is lost.',
        'Press {shell.keepMine} or {shell.takeTheirs}.',
      ],
      'You had the same scope open in two tabs. You take the other version, because you changed nothing here.',
    ],
    'work.notSaved': [
      'When something was not saved',
      'The panel of your work names each change that was refused, with the reason. It stays there until you decide.',
      '{frame.yourWork}, in the first bar.',
      [
        'Read why, and put it right where you can.',
        'Press {common.tryAgain}, or {work.putBack} to drop the change.',
      ],
      'The disk was full. You free some space and try again.',
    ],
    'work.remote': [
      'Sync a folder with its remote',
      'If the folder is a git repository with a remote, the app can fetch changes when it opens the folder and send each snapshot.',
      '{prefs.thisMachine}, among the preferences.',
      [],
      'Three architects share one repository, and each gets the snapshots of the others.',
    ],
  },
  background: [
    {
      title: 'Where work is kept',
      text: `| Place | Who can reach it | What to look out for |
| --- | --- | --- |
| This browser | Only you, on this machine | Whoever clears the data of the browser clears the work too. Save a copy now and then. |
| A folder | Whoever can open the folder | Sync it, or keep a copy elsewhere. |
| A server | Your colleagues, as far as they may | Changes travel at once. Without a connection they wait on your computer. |
| Nowhere | Only this page | The example, for one. It is gone when you close the page. |

{frame.yourWork} says which place is open.`,
    },
    {
      title: 'What a working file holds',
      text: `A working file holds all scopes of the organisation: views, records, texts, comments and pictures. The history stays behind. You choose whether people’s names go along; without them their roles stay, and codes stand in place of the names. Names that somebody typed into a text or a field stay.`,
    },
  ],
}
