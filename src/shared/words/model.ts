import type { WordRows } from './wordRows.ts'

/** Keys of kind, command, element, zone, logo, deletion, lifecycle, certainty. What the model says by itself; it needs no other area. */
export const modelWords: WordRows = {
  'command.aspectNumber': {
    en: 'Every aspect needs a number of its own that was not given before.',
    nl: 'Elk aspect heeft een eigen nummer nodig dat niet eerder is gebruikt.',
    de: 'Jeder Aspekt braucht eine eigene, noch nicht vergebene Nummer.',
  },
  'command.aspectsEmpty': {
    en: 'A principle needs at least one aspect.',
    nl: 'Een principe heeft minstens één aspect nodig.',
    de: 'Ein Prinzip braucht mindestens einen Aspekt.',
  },
  'command.badEvaluation': {
    en: 'This evaluation does not fit its building block.',
    nl: 'Deze evaluatie past niet bij de bouwsteen.',
    de: 'Diese Bewertung passt nicht zum Baustein.',
  },
  'command.badReply': {
    en: 'The comment you are replying to is no longer in this thread.',
    nl: 'De opmerking waarop je reageert, staat niet meer in dit gesprek.',
    de: 'Der Kommentar, auf den Sie antworten, gehört nicht mehr zu diesem Gespräch.',
  },
  'command.commentRemoved': {
    en: 'This comment was deleted.',
    nl: 'Deze opmerking is verwijderd.',
    de: 'Dieser Kommentar wurde gelöscht.',
  },
  'command.datesOutOfOrder': {
    en: 'The dates are not in order.',
    nl: 'De datums staan niet in de juiste volgorde.',
    de: 'Die Daten liegen nicht in der richtigen Reihenfolge.',
  },
  'command.gone': {
    en: 'This no longer exists. Someone may have deleted it.',
    nl: 'Dit bestaat niet meer. Misschien heeft iemand het verwijderd.',
    de: 'Das gibt es nicht mehr. Vielleicht hat es jemand gelöscht.',
  },
  'command.markFix': {
    en: 'This finding has to be fixed; it cannot be marked as intended.',
    nl: 'Deze bevinding moet worden opgelost en kan niet als bedoeld worden gemarkeerd.',
    de: 'Dieser Befund muss behoben werden und lässt sich nicht als beabsichtigt markieren.',
  },
  'command.notAField': {
    en: 'This record has no such field.',
    nl: 'Dit record heeft zo’n veld niet.',
    de: 'Dieser Eintrag hat kein solches Feld.',
  },
  'command.notCitable': {
    en: 'A record of this kind cannot refer to a principle in this way.',
    nl: 'Een record van deze soort kan niet op deze manier naar een principe verwijzen.',
    de: 'Ein Eintrag dieser Art kann sich nicht auf diese Weise auf ein Prinzip beziehen.',
  },
  'command.notCommentable': {
    en: 'Records of this kind have no comments.',
    nl: 'Bij records van deze soort kun je geen opmerkingen plaatsen.',
    de: 'Einträge dieser Art lassen sich nicht kommentieren.',
  },
  'command.reasonMissing': {
    en: 'Say why this deviates from the principle.',
    nl: 'Geef aan waarom dit van het principe afwijkt.',
    de: 'Geben Sie an, warum hier vom Prinzip abgewichen wird.',
  },
  'command.recordedByFixed': {
    en: 'Who recorded an observation cannot be changed.',
    nl: 'Wie een observatie heeft vastgelegd, kan niet worden gewijzigd.',
    de: 'Wer eine Beobachtung erfasst hat, lässt sich nicht ändern.',
  },
  'command.rootAddressed': {
    en: 'A solution addresses this root cause, and a solution addresses root causes only.',
    nl: 'Een oplossing pakt deze grondoorzaak aan, en een oplossing pakt alleen grondoorzaken aan.',
    de: 'Eine Lösung geht diese Grundursache an, und Lösungen gehen nur Grundursachen an.',
  },
  'command.rootExplained': {
    en: 'Another cause explains this one, and nothing explains a root cause.',
    nl: 'Een andere oorzaak verklaart deze, en een grondoorzaak wordt door niets verklaard.',
    de: 'Eine andere Ursache erklärt diese, und eine Grundursache wird durch nichts erklärt.',
  },
  'command.sharpenNote': {
    en: 'This principle is accepted. Add a note that says why its words change.',
    nl: 'Dit principe is aanvaard. Voeg een notitie toe waarin staat waarom de tekst verandert.',
    de: 'Dieses Prinzip ist angenommen. Ergänzen Sie eine Notiz, warum sich der Wortlaut ändert.',
  },
  'command.taken': {
    en: 'Something with this id exists already.',
    nl: 'Er bestaat al iets met deze id.',
    de: 'Mit dieser ID gibt es bereits etwas.',
  },
  'command.titleEmpty': { en: 'The title is missing.', nl: 'De titel ontbreekt.', de: 'Der Titel fehlt.' },
  'command.unknownRecord': {
    en: 'The record it is about no longer exists.',
    nl: 'Het record waar dit over gaat, bestaat niet meer.',
    de: 'Den Eintrag, um den es geht, gibt es nicht mehr.',
  },
  'command.unreadable': {
    en: 'This change could not be read.',
    nl: 'Deze wijziging kon niet worden gelezen.',
    de: 'Diese Änderung konnte nicht gelesen werden.',
  },
  'deletion.connectionOne': { en: '{count} line', nl: '{count} lijn', de: '{count} Linie' },
  'deletion.connectionOther': { en: '{count} lines', nl: '{count} lijnen', de: '{count} Linien' },
  'deletion.earlierOne': {
    en: '{count} assignment that ended earlier goes too.',
    nl: 'Ook {count} eerder beëindigde toewijzing verdwijnt.',
    de: '{count} früher beendete Zuordnung verschwindet ebenfalls.',
  },
  'deletion.earlierOther': {
    en: '{count} assignments that ended earlier go too.',
    nl: 'Ook {count} eerder beëindigde toewijzingen verdwijnen.',
    de: '{count} früher beendete Zuordnungen verschwinden ebenfalls.',
  },
  'deletion.elementOne': { en: '{count} element', nl: '{count} element', de: '{count} Element' },
  'deletion.elementOther': { en: '{count} elements', nl: '{count} elementen', de: '{count} Elemente' },
  'deletion.groupOne': { en: '{count} domain group', nl: '{count} domeingroep', de: '{count} Domänengruppe' },
  'deletion.groupOther': {
    en: '{count} domain groups',
    nl: '{count} domeingroepen',
    de: '{count} Domänengruppen',
  },
  'deletion.joined': { en: '{head} and {last}', nl: '{head} en {last}', de: '{head} und {last}' },
  'deletion.nothing': { en: 'nothing', nl: 'niets', de: 'nichts' },
  'deletion.roleEnds': {
    en: '{who} is no longer {role} in {unit}.',
    nl: '{who} is niet langer {role} in {unit}.',
    de: '{who} ist nicht mehr {role} in {unit}.',
  },
  'deletion.rolesMoreOne': {
    en: '{count} more role ends.',
    nl: 'Nog {count} rol eindigt.',
    de: '{count} weitere Rolle endet.',
  },
  'deletion.rolesMoreOther': {
    en: '{count} more roles end.',
    nl: 'Nog {count} rollen eindigen.',
    de: '{count} weitere Rollen enden.',
  },
  'deletion.withStandIns': {
    en: '{what} ({count} of them defined in another scope, where it stays)',
    nl: '{what} (waarvan {count} elders gedefinieerd; daar blijft het bestaan)',
    de: '{what} (davon {count} in einem anderen Bereich definiert; dort bleibt es bestehen)',
  },
}
