import type { WordRows } from '#shared/words/wordRows.ts'

export const conflictsWords: WordRows = {
  'hosted.conflict.one': {
    en: '1 change to settle',
    nl: '1 wijziging om af te handelen',
    de: '1 Änderung zu klären',
  },
  'hosted.conflict.other': {
    en: '{count} changes to settle',
    nl: '{count} wijzigingen om af te handelen',
    de: '{count} Änderungen zu klären',
  },
  'hosted.conflict.readOnly': {
    en: 'You may read this scope, not write to it.',
    nl: 'Je mag deze scope lezen, niet wijzigen.',
    de: 'Sie dürfen diesen Bereich lesen, aber nicht ändern.',
  },
  'hosted.conflict.scopeNewer': {
    en: 'This scope holds something a newer version of this server wrote, which this version cannot read, so nothing is written over it. It takes changes again once the server is updated.',
    nl: 'Deze scope bevat iets wat een nieuwere versie van deze server heeft geschreven en wat deze versie niet kan lezen. Daarom wordt er niets overheen geschreven. Zodra de server is bijgewerkt, neemt hij weer wijzigingen aan.',
    de: 'Dieser Bereich enthält etwas, das eine neuere Version dieses Servers geschrieben hat und das diese Version nicht lesen kann. Deshalb wird nichts darübergeschrieben. Sobald der Server aktualisiert ist, nimmt der Bereich wieder Änderungen an.',
  },
  'hosted.conflict.scopeUnreadable': {
    en: 'This scope holds something this server cannot read, so nothing is written over it. Landing a working file of the scope on it replaces it whole and puts it right.',
    nl: 'Deze scope bevat iets wat deze server niet kan lezen. Daarom wordt er niets overheen geschreven. Zet een werkbestand van de scope erop: dat vervangt hem in zijn geheel en maakt het weer goed.',
    de: 'Dieser Bereich enthält etwas, das dieser Server nicht lesen kann. Deshalb wird nichts darübergeschrieben. Eine Arbeitsdatei des Bereichs, die Sie hier einsetzen, ersetzt ihn ganz und bringt ihn in Ordnung.',
  },
  'hosted.conflict.underItself': {
    en: 'At the same moment someone else moved the other one beneath this. Nothing can stand under itself, so this is back where it was.',
    nl: 'Op hetzelfde moment verplaatste iemand anders de ander onder deze. Niets kan onder zichzelf staan, dus deze staat weer waar hij stond.',
    de: 'Im selben Moment hat jemand anderes das andere darunter verschoben. Nichts kann unter sich selbst stehen, daher steht dies wieder, wo es war.',
  },
  'hosted.conflict.unreadable': {
    en: 'This server could not read that change. It was made by a build it does not know.',
    nl: 'Deze server kon die wijziging niet lezen. Ze is gemaakt met een versie die hij niet kent.',
    de: 'Dieser Server konnte diese Änderung nicht lesen. Sie stammt aus einer Version, die er nicht kennt.',
  },
  'hosted.scopeUnfiledBelow': {
    en: 'This scope was not moved: a scope under it has not been brought into this server’s store yet, and cannot be moved until it has.',
    nl: 'Deze scope is niet verplaatst: een scope eronder staat nog niet in de opslag van deze server en kan pas daarna worden verplaatst.',
    de: 'Dieser Bereich wurde nicht verschoben: Ein Bereich darunter ist noch nicht im Speicher dieses Servers und kann erst danach verschoben werden.',
  },
}
