import type { ChapterText } from '../helpText.ts'

export const operating: ChapterText = {
  title: 'Afspreken wie wat doet',
  intro:
    'Het operating model zegt welke soorten eenheden er zijn, welke rollen ze hebben, en wie waarvoor instaat. Het staat op één plek, voor de hele organisatie; het organogram volgt het.',
  picture: 'Verantwoordelijkheden tegenover rollen: één A per rij',
  sections: {
    'operating.structure': [
      'Zeggen welke soorten eenheden er zijn',
      'Een eenheidstype, zoals een divisie of een team, zegt welke rollen zijn eenheden hebben en waarin ze mogen staan.',
      '{frame.operatingModel}, op het tabblad {operating.tabStructure}.',
      [
        'Druk op {operating.newUnitType} en geef het een naam.',
        'Zeg waarin zijn eenheden mogen staan.',
        'Geef het rollen met {operating.addSlot}, en zeg hoeveel mensen elke rol nodig heeft.',
      ],
      'Elk team heeft één leider, één product owner en hoogstens twee data stewards.',
    ],
    'operating.rolesList': [
      'Een rol beschrijven',
      'Zie waar een rol voorkomt, aan wie ze rapporteert, en bij welke verantwoordelijkheden ze betrokken is.',
      '{frame.operatingModel}, op het tabblad {operating.tabRoles}.',
      ['Druk op een rol om die ernaast te lezen.', 'Zeg onder {operating.reportsTo} aan wie ze rapporteert.'],
      'Een domeinarchitect rapporteert aan de leider van de divisie.',
    ],
    'operating.raciTree': [
      'Zeggen wie waarvoor instaat',
      'Elke verantwoordelijkheid heeft één rol die ervoor instaat. Andere doen het werk, worden vooraf gevraagd, of horen het achteraf.',
      '{frame.operatingModel}, op het tabblad {operating.tabRaci}.',
      [
        'Druk op {operating.newResponsibility} en geef haar een naam.',
        'Kies een cel, en druk op de letter die bij de rol past.',
        'Zie welke rijen nog één A nodig hebben.',
      ],
      'Een meter wisselen: de planner staat ervoor in, de monteur doet het, de medewerker hoort het.',
      'R, A, C, I; / voor A en R tegelijk; – wist; M zegt hoe zeker het is, S waar het gelezen is',
    ],
    'operating.raciArrange': [
      'De matrix op volgorde zetten',
      'Zet groepen, verantwoordelijkheden en rollen in de volgorde waarin mensen ze lezen. Met {operating.export}, ernaast, sla je de matrix op als CSV-bestand voor Excel.',
      '{operating.arrange}, boven de matrix.',
      [],
      'De verantwoordelijkheden voor een meter staan in de volgorde van zijn leven.',
    ],
    'operating.exceptions': [
      'Uitzonderingen op de rollen zien',
      'Eenheidstypen, eenheden en mensen kunnen van de lijn van een rol afwijken. De lijst zegt wie dat doet, en wat er anders zou gelden.',
      '{frame.operatingModel}, op het tabblad {operating.tabExceptions}.',
      [],
      'Vier eenheidstypen maken dezelfde uitzondering. Wijzig de rol, en alle vier verdwijnen.',
    ],
    'operating.libraries': [
      'Uit een bibliotheek halen',
      'Een bibliotheek is een kant-en-klare verzameling eenheidstypen, rollen en verantwoordelijkheden, zoals veel organisaties ze gebruiken. Wat je binnenhaalt, mag je wijzigen; {operating.compare} toont wat sindsdien van de bibliotheek afwijkt.',
      '{frame.operatingModel}, op het tabblad {operating.tabLibraries}: {operating.fromLibrary}.',
      [
        'Kies een bibliotheek en bekijk de structuur.',
        'Vink aan wat je nodig hebt. Wat erbij hoort, komt mee.',
        'Zie wat nieuw is en wat je al hebt, en haal het binnen. Eén keer ongedaan maken neemt alles terug.',
      ],
      'Je neemt de rollen van een productteam over, en geeft er twee een andere naam.',
    ],
    'operating.owners': [
      'Zeggen welke rol eigenaar is van applicaties en domeinen',
      'Dan weet de app welke persoon voor een applicatie instaat: wie die rol heeft in de eenheid van wie ze is.',
      'Boven de lijst van rollen, op het tabblad {operating.tabRoles}.',
      [],
      'Applicaties zijn van de product owner. Gaat zij weg, dan zijn ze meteen van haar opvolger.',
    ],
  },
  background: [
    {
      title: 'R, A, C en I',
      text: `| Letter | Betekent | Hoeveel |
| --- | --- | --- |
| **R**, {operating.raci.R} | doet het werk | zoveel als nodig |
| **A**, {operating.raci.A} | is eindverantwoordelijk | één per rij |
| **C**, {operating.raci.C} | wordt vooraf gevraagd | zo weinig mogelijk |
| **I**, {operating.raci.I} | hoort het achteraf | wie het nodig heeft |`,
    },
  ],
}
