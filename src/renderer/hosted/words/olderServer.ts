import type { WordRows } from '#shared/words/wordRows.ts'

export const olderServerWords: WordRows = {
  'hosted.conflict.heldBack': {
    en: 'This change was not sent. It says which elements an observation is about, and this server is on an older version that cannot keep that. Make the change again once the server is updated.',
    nl: 'Deze wijziging is niet verzonden. Ze zegt over welke elementen een observatie gaat, en deze server heeft een oudere versie die dat niet kan bewaren. Maak de wijziging opnieuw zodra de server is bijgewerkt.',
    de: 'Diese Änderung wurde nicht gesendet. Sie sagt, um welche Elemente es in einer Beobachtung geht, und dieser Server hat eine ältere Version, die das nicht behalten kann. Nehmen Sie die Änderung noch einmal vor, sobald der Server aktualisiert ist.',
  },
  'hosted.conflict.heldBack.duty': {
    en: 'This change was not sent. It holds a role whose responsibilities say more than a letter (A/R, whether it has been checked, or where it was read), and this server is on an older version that cannot keep that. Make the change again once the server is updated.',
    nl: 'Deze wijziging is niet verzonden. Ze bevat een rol waarvan de verantwoordelijkheden meer zeggen dan een letter (A/R, of het is nagegaan, of waar het is gelezen), en deze server heeft een oudere versie die dat niet kan bewaren. Maak de wijziging opnieuw zodra de server is bijgewerkt.',
    de: 'Diese Änderung wurde nicht gesendet. Sie enthält eine Rolle, deren Verantwortlichkeiten mehr sagen als einen Buchstaben (A/R, ob es geprüft ist oder wo es gelesen wurde), und dieser Server hat eine ältere Version, die das nicht behalten kann. Nehmen Sie die Änderung noch einmal vor, sobald der Server aktualisiert ist.',
  },
  'hosted.conflict.heldBack.roleDescription': {
    en: 'This change was not sent. It holds a role’s description, and this server is on an older version that cannot keep that. Make the change again once the server is updated.',
    nl: 'Deze wijziging is niet verzonden. Ze bevat de beschrijving van een rol, en deze server heeft een oudere versie die dat niet kan bewaren. Maak de wijziging opnieuw zodra de server is bijgewerkt.',
    de: 'Diese Änderung wurde nicht gesendet. Sie enthält die Beschreibung einer Rolle, und dieser Server hat eine ältere Version, die das nicht behalten kann. Nehmen Sie die Änderung noch einmal vor, sobald der Server aktualisiert ist.',
  },
  'hosted.older.cannotKeep.about': {
    en: 'This server is on an older version and cannot keep which elements an observation is about. The field is offered once the server is updated.',
    nl: 'Deze server heeft een oudere versie en kan niet bewaren over welke elementen een observatie gaat. Het veld verschijnt zodra de server is bijgewerkt.',
    de: 'Dieser Server hat eine ältere Version und kann nicht behalten, um welche Elemente es in einer Beobachtung geht. Das Feld erscheint, sobald der Server aktualisiert ist.',
  },
  'hosted.older.cannotKeep.alsoResponsible': {
    en: 'This server is on an older version and cannot keep that an accountable role is responsible too. It is offered once the server is updated.',
    nl: 'Deze server heeft een oudere versie en kan niet bewaren dat een rol die ervoor instaat, het ook uitvoert. Het verschijnt zodra de server is bijgewerkt.',
    de: 'Dieser Server hat eine ältere Version und kann nicht speichern, dass eine Rolle, die dafür einsteht, es auch ausführt. Es erscheint, sobald der Server aktualisiert ist.',
  },
  'hosted.older.cannotKeep.dutyCertainty': {
    en: 'This server is on an older version and cannot keep whether a letter of the RACI has been checked. It is offered once the server is updated.',
    nl: 'Deze server heeft een oudere versie en kan niet bewaren of een letter van de RACI is nagegaan. Het verschijnt zodra de server is bijgewerkt.',
    de: 'Dieser Server hat eine ältere Version und kann nicht behalten, ob ein Buchstabe der RACI geprüft ist. Es erscheint, sobald der Server aktualisiert ist.',
  },
  'hosted.older.cannotKeep.dutySource': {
    en: 'This server is on an older version and cannot keep where a letter of the RACI was read. The field is offered once the server is updated.',
    nl: 'Deze server heeft een oudere versie en kan niet bewaren waar een letter van de RACI is gelezen. Het veld verschijnt zodra de server is bijgewerkt.',
    de: 'Dieser Server hat eine ältere Version und kann nicht behalten, wo ein Buchstabe der RACI gelesen wurde. Das Feld erscheint, sobald der Server aktualisiert ist.',
  },
  'hosted.older.cannotKeep.roleDescription': {
    en: 'This server is on an older version and cannot keep a role’s description. The field is offered once the server is updated.',
    nl: 'Deze server heeft een oudere versie en kan de beschrijving van een rol niet bewaren. Het veld verschijnt zodra de server is bijgewerkt.',
    de: 'Dieser Server hat eine ältere Version und kann die Beschreibung einer Rolle nicht behalten. Das Feld erscheint, sobald der Server aktualisiert ist.',
  },
  'hosted.older.lacks.agent.operatingModel': {
    en: 'Until it is updated, an agent connected to the server cannot change responsibilities, the RACI or the owner rules, or remove a role or a unit type.',
    nl: 'Tot hij is bijgewerkt, kan een agent die met de server is verbonden geen verantwoordelijkheden, RACI of eigenaarsregels wijzigen, en geen rol of eenheidstype verwijderen.',
    de: 'Bis er aktualisiert ist, kann ein mit dem Server verbundener Agent weder Verantwortlichkeiten, die RACI oder die Eigentümerregeln ändern noch eine Rolle oder einen Einheitentyp entfernen.',
  },
  'hosted.older.lacks.agent.scripts': {
    en: 'Until it is updated, an agent connected to the server is offered its tools and no scripts.',
    nl: 'Tot hij is bijgewerkt, krijgt een agent die met de server is verbonden wel de tools van de server en geen scripts.',
    de: 'Bis er aktualisiert ist, werden einem mit dem Server verbundenen Agenten dessen Werkzeuge und keine Skripte angeboten.',
  },
  'hosted.older.lacks.observation.about': {
    en: 'Until it is updated, an observation cannot name the elements it is about.',
    nl: 'Tot hij is bijgewerkt, kan een observatie de elementen waarover ze gaat niet noemen.',
    de: 'Bis er aktualisiert ist, kann eine Beobachtung die Elemente, um die es geht, nicht nennen.',
  },
  'hosted.older.lacks.roles': {
    en: 'Until it is updated, a role cannot be described, and a responsibility of a role says only its letter.',
    nl: 'Tot hij is bijgewerkt, kan een rol niet worden beschreven, en zegt een verantwoordelijkheid van een rol alleen de letter.',
    de: 'Bis er aktualisiert ist, kann eine Rolle nicht beschrieben werden, und eine Verantwortlichkeit einer Rolle sagt nur ihren Buchstaben.',
  },
  'hosted.older.notSent.about': {
    en: 'Nothing was written. What you are putting on this server holds observations that name the elements they are about, and the server is on an older version that cannot keep that. Have the server updated first, or take the elements off those observations and try again.',
    nl: 'Er is niets geschreven. Wat je op deze server zet, bevat observaties die de elementen noemen waarover ze gaan, en de server heeft een oudere versie die dat niet kan bewaren. Laat de server eerst bijwerken, of haal de elementen van die observaties af en probeer het opnieuw.',
    de: 'Es wurde nichts geschrieben. Was Sie auf diesen Server bringen, enthält Beobachtungen, die ihre Elemente nennen, und der Server hat eine ältere Version, die das nicht behalten kann. Lassen Sie den Server zuerst aktualisieren, oder nehmen Sie die Elemente von diesen Beobachtungen und versuchen Sie es noch einmal.',
  },
  'hosted.older.notSent.duty': {
    en: 'Nothing was written. What you are putting on this server holds roles whose responsibilities say more than a letter (A/R, whether it has been checked, or where it was read), and the server is on an older version that cannot keep that. Have the server updated first, or take that off those roles and try again.',
    nl: 'Er is niets geschreven. Wat je op deze server zet, bevat rollen waarvan de verantwoordelijkheden meer zeggen dan een letter (A/R, of het is nagegaan, of waar het is gelezen), en de server heeft een oudere versie die dat niet kan bewaren. Laat de server eerst bijwerken, of haal dat van die rollen af en probeer het opnieuw.',
    de: 'Es wurde nichts geschrieben. Was Sie auf diesen Server bringen, enthält Rollen, deren Verantwortlichkeiten mehr sagen als einen Buchstaben (A/R, ob es geprüft ist oder wo es gelesen wurde), und der Server hat eine ältere Version, die das nicht behalten kann. Lassen Sie den Server zuerst aktualisieren, oder nehmen Sie das von diesen Rollen und versuchen Sie es noch einmal.',
  },
  'hosted.older.notSent.roleDescription': {
    en: 'Nothing was written. What you are putting on this server holds roles with a description, and the server is on an older version that cannot keep that. Have the server updated first, or take the descriptions off those roles and try again.',
    nl: 'Er is niets geschreven. Wat je op deze server zet, bevat rollen met een beschrijving, en de server heeft een oudere versie die dat niet kan bewaren. Laat de server eerst bijwerken, of haal de beschrijvingen van die rollen af en probeer het opnieuw.',
    de: 'Es wurde nichts geschrieben. Was Sie auf diesen Server bringen, enthält Rollen mit einer Beschreibung, und der Server hat eine ältere Version, die das nicht behalten kann. Lassen Sie den Server zuerst aktualisieren, oder nehmen Sie die Beschreibungen von diesen Rollen und versuchen Sie es noch einmal.',
  },
  'hosted.older.title': {
    en: 'This server is on an older version than this app.',
    nl: 'Deze server heeft een oudere versie dan deze app.',
    de: 'Dieser Server hat eine ältere Version als diese App.',
  },
}
