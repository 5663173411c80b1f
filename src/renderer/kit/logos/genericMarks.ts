/*
 * Lists the built-in marks for general kinds of systems, in five sets that GENERIC_MARKS joins in
 * order. Each row holds a key, a label, a list of Dutch and English words and an SVG path, and
 * lineMarks turns a set into logos under one category. The key is what a chosen logo is known by,
 * so it must stay unique, and renaming one loses the values kept under the old key. The paths are
 * meant for the 24 by 24 box of PathMark, and many hold open lines that only a stroke can show.
 */
import { type BuiltInLogo, lineMarks } from './logoPack.ts'

/**
 * A sheet from 5 to 19 across and 3 to 21 down, with its folded corner as a second stroke. Marks
 * append their own lines to it, which must begin with a capital M: a small m would count from
 * where the fold ends.
 */
const PAGE = 'M14 3H6a1 1 0 0 0-1 1v16a1 1 0 0 0 1 1h12a1 1 0 0 0 1-1V8zM14 3v5h5'
/**
 * The circle takes two half arcs, since SVG draws nothing for an arc that ends where it starts. It
 * begins at the right edge, so the centre is the first x less the radius: 21 - 9 = 12. Moving the
 * M alone moves the whole circle, but not the hands, which start at a place of their own and meet
 * at 12 12.
 */
const CLOCK = 'M21 12a9 9 0 1 1-18 0 9 9 0 0 1 18 0zM12 7v5l3.5 2'
/**
 * One wave for each height. Each has four half waves of 4.5, so it runs from 3 to 3 + 18 = 21,
 * level with its start. The pieces join without a separator because each begins with its own M.
 */
const WAVES = [7, 12, 17]
  .map((y) => `M3 ${y}c1.5-1.6 3-1.6 4.5 0s3 1.6 4.5 0 3-1.6 4.5 0 3 1.6 4.5 0`)
  .join('')

/**
 * The first argument is the category of the whole set. LogoGrid fills its rows by comparing
 * categories with the keys in LOGO_CATEGORIES, so a name that is not there would keep these marks
 * out of the grid. The words need not be unique: opslag stands under both database and storage.
 */
const DATA = lineMarks('data', [
  [
    'database',
    'Database',
    ['db', 'sql', 'gegevens', 'tabel', 'opslag'],
    'M4 6c0-1.7 3.6-3 8-3s8 1.3 8 3-3.6 3-8 3-8-1.3-8-3zM4 6v12c0 1.7 3.6 3 8 3s8-1.3 8-3V6M4 10c0 1.7 3.6 3 8 3s8-1.3 8-3M4 14c0 1.7 3.6 3 8 3s8-1.3 8-3',
  ],
  [
    'data-warehouse',
    'Data warehouse',
    ['dwh', 'datawarehouse', 'rapportage', 'bi', 'kubus'],
    'M3 21V9l9-6 9 6v12zM7 13h10M7 17h10',
  ],
  ['data-lake', 'Data lake', ['lake', 'datameer', 'ruwe data', 'ongestructureerd'], WAVES],
  ['cache', 'Cache', ['cache', 'tussenopslag', 'snel', 'geheugen'], 'M13 2L4 14h7l-1 8 9-12h-7z'],
  [
    'storage',
    'Object storage',
    ['storage', 'opslag', 'bucket', 'blob', 'object'],
    'M4 9h16l-2 11a1 1 0 0 1-1 1H7a1 1 0 0 1-1-1zM6 9a6 6 0 0 1 12 0',
  ],
  [
    'file-share',
    'File share',
    ['bestanden', 'fileshare', 'map', 'netwerkschijf', 'folder'],
    'M3 6a1 1 0 0 1 1-1h5l2 3h9a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1H4a1 1 0 0 1-1-1zM12 17v-6M9.5 13.5L12 11l2.5 2.5',
  ],
  [
    'queue',
    'Message queue',
    ['queue', 'wachtrij', 'berichten', 'mq'],
    'M2.5 9.5h5v5h-5zM9.5 9.5h5v5h-5zM16.5 9.5h5v5h-5z',
  ],
  [
    'event-stream',
    'Event stream',
    ['stream', 'events', 'gebeurtenissen', 'streaming'],
    'M2 12h4l3-8 5 16 3-8h5',
  ],
  [
    'etl',
    'ETL pipeline',
    ['etl', 'elt', 'pijplijn', 'transformatie', 'laden'],
    'M3 3h7v7H3zM14 14h7v7h-7zM10 6.5h7.5V14M15 11.5l2.5 2.5 2.5-2.5M6.5 10v7.5H14M11.5 15l2.5 2.5-2.5 2.5',
  ],
  [
    'report',
    'Report',
    ['rapport', 'rapportage', 'overzicht', 'analyse'],
    `${PAGE}M9 17v-3M12 17v-6M15 17v-4`,
  ],
])

/**
 * Some marks are one shape drawn twice, and both halves must change together. The right brace of
 * api mirrors the left around x = 12, which flips the sweep flag of its arcs from 0 to 1. The
 * second half of connector is the first turned half round, from 10 14 to 14 10, which negates the
 * offsets but keeps the flag.
 */
const INTEGRATION = lineMarks('integration', [
  [
    'api',
    'API gateway',
    ['api', 'gateway', 'rest', 'endpoint', 'koppelvlak'],
    'M8 4H7a2 2 0 0 0-2 2v4l-2 2 2 2v4a2 2 0 0 0 2 2h1M16 4h1a2 2 0 0 1 2 2v4l2 2-2 2v4a2 2 0 0 1-2 2h-1',
  ],
  [
    'integration-platform',
    'Integration platform',
    ['integratie', 'esb', 'ipaas', 'middleware', 'uitwisseling'],
    'M4 8h15M15 4l4 4-4 4M20 16H5M9 12l-4 4 4 4',
  ],
  ['webhook', 'Webhook', ['webhook', 'callback', 'push', 'melding'], 'M10 4H4v16h6M9 12h12M17 8l4 4-4 4'],
  [
    'connector',
    'Connector',
    ['connector', 'koppeling', 'adapter', 'verbinding'],
    'M10 14a4 4 0 0 0 5.7 0l3.1-3.1a4 4 0 0 0-5.7-5.7l-1.6 1.6M14 10a4 4 0 0 0-5.7 0l-3.1 3.1a4 4 0 0 0 5.7 5.7l1.6-1.6',
  ],
  [
    'message-broker',
    'Message broker',
    ['broker', 'bus', 'pubsub', 'berichten'],
    'M8 8h8v8H8zM12 2v6M12 16v6M2 12h6M16 12h6',
  ],
  [
    'batch-job',
    'Batch job',
    ['batch', 'job', 'taak', 'nachtrun', 'verwerking'],
    'M3 8h8M3 15h8M17 4v16M13.5 16.5L17 20l3.5-3.5',
  ],
  ['scheduler', 'Scheduler', ['scheduler', 'planner', 'cron', 'tijd'], CLOCK],
])

/**
 * A line of 0.1, such as M6 6.5h.1 in web-app, is there to show as a dot once its ends are
 * rounded; a bare move would draw nothing. The small circles are built like the one in CLOCK, so
 * the head in crm has its centre at 12.5 - 3.5 = 9.
 */
const APPLICATIONS = lineMarks('applications', [
  [
    'web-app',
    'Web application',
    ['web', 'website', 'browser', 'webapplicatie'],
    'M3 4h18v16H3zM3 9h18M6 6.5h.1M9 6.5h.1',
  ],
  [
    'mobile-app',
    'Mobile app',
    ['mobiel', 'app', 'telefoon', 'tablet'],
    'M7 2.5h10a1 1 0 0 1 1 1v17a1 1 0 0 1-1 1H7a1 1 0 0 1-1-1v-17a1 1 0 0 1 1-1zM11 18h2',
  ],
  [
    'desktop-app',
    'Desktop application',
    ['desktop', 'werkplek', 'client', 'computer'],
    'M3 4h18v12H3zM12 16v4.5M8 20.5h8',
  ],
  [
    'portal',
    'Portal',
    ['portaal', 'intranet', 'ingang', 'selfservice'],
    'M5 21V4h14v17M2 21h20M12 4v17M15 12.5v.1',
  ],
  [
    'crm',
    'Customer relations',
    ['crm', 'klanten', 'relatiebeheer', 'contacten'],
    'M12.5 8a3.5 3.5 0 1 1-7 0 3.5 3.5 0 0 1 7 0zM2.5 20c0-3.6 2.9-6 6.5-6s6.5 2.4 6.5 6M15.5 4.8a3.5 3.5 0 0 1 0 6.4M18 14.6c2.1.9 3.5 2.8 3.5 5.4',
  ],
  [
    'finance',
    'Finance',
    ['financieel', 'boekhouding', 'grootboek', 'geld', 'euro'],
    'M18 6.5A7 7 0 0 0 7 12a7 7 0 0 0 11 5.5M4 10.3h9M4 13.7h9',
  ],
  ['payments', 'Payments', ['betalen', 'betaling', 'kaart', 'pin'], 'M2.5 5h19v14h-19zM2.5 10h19M6 15h4'],
  [
    'webshop',
    'Web shop',
    ['webwinkel', 'winkel', 'bestellen', 'verkoop'],
    'M2 4h3l2.5 11H18l2.5-8H6M9 20h.1M17 20h.1',
  ],
  ['email', 'Email', ['e-mail', 'post', 'mail', 'berichten'], 'M3 5h18v14H3zM3 6.5l9 7 9-7'],
  [
    'chat',
    'Chat',
    ['chat', 'gesprek', 'contact', 'assistent'],
    'M4 4h16v12h-8l-5 4.5V16H4zM8 10h.1M12 10h.1M16 10h.1',
  ],
  [
    'document-store',
    'Document management',
    ['documenten', 'dms', 'archief', 'dossier'],
    `${PAGE}M9 13h6M9 17h6`,
  ],
  [
    'calendar',
    'Calendar',
    ['agenda', 'kalender', 'rooster', 'afspraken'],
    'M4 5h16v16H4zM4 10h16M8 3v4M16 3v4',
  ],
  [
    'maps',
    'Maps and locations',
    ['kaart', 'gis', 'locatie', 'geografie'],
    'M12 21.5S5 15 5 9.5a7 7 0 0 1 14 0c0 5.5-7 12-7 12zM14.5 9.5a2.5 2.5 0 1 1-5 0 2.5 2.5 0 0 1 5 0z',
  ],
  [
    'search',
    'Search',
    ['zoeken', 'zoekmachine', 'index', 'vinden'],
    'M17 10.5a6.5 6.5 0 1 1-13 0 6.5 6.5 0 0 1 13 0zM15.3 15.3L21 21',
  ],
])

/**
 * Half of the stroke, 1 unit, falls on either side of a line, so a path that comes closer than 1
 * to the edge of the box reaches past it. Arrowheads are strokes of their own: in load-balancer
 * the branches end at x = 20 on heights 5, 12 and 19, and each head must move along with its
 * branch.
 */
const PLATFORM = lineMarks('platform', [
  [
    'server',
    'Server',
    ['server', 'host', 'machine', 'rekencentrum'],
    'M3 4h18v7H3zM3 13h18v7H3zM7 7.5h.1M7 16.5h.1M11 7.5h6M11 16.5h6',
  ],
  [
    'cloud',
    'Cloud',
    ['cloud', 'wolk', 'saas', 'hosting'],
    'M7 19a5 5 0 0 1-.6-9.96A6 6 0 0 1 18 9.5 4.8 4.8 0 0 1 17.5 19z',
  ],
  [
    'container',
    'Container',
    ['container', 'image', 'pod', 'orkestratie'],
    'M12 2.5l9 5v9l-9 5-9-5v-9zM3 7.5l9 5 9-5M12 12.5v9',
  ],
  [
    'virtual-machine',
    'Virtual machine',
    ['vm', 'virtueel', 'virtualisatie', 'hypervisor'],
    'M3 3h13v13H3zM8 16v5h13V8h-5',
  ],
  [
    'serverless',
    'Serverless function',
    ['functie', 'lambda', 'faas', 'serverloos'],
    'M6 4h3.5L17 20h2.5M11 9.5L5.5 20',
  ],
  [
    'processor',
    'Computing',
    ['rekenkracht', 'processor', 'cpu', 'gpu'],
    'M6 6h12v12H6zM10 10h4v4h-4zM9 2.5V6M15 2.5V6M9 18v3.5M15 18v3.5M2.5 9H6M2.5 15H6M18 9h3.5M18 15h3.5',
  ],
  [
    'network',
    'Network',
    ['netwerk', 'lan', 'wan', 'verbinding'],
    'M9 3h6v5H9zM2.5 16h6v5h-6zM15.5 16h6v5h-6zM12 8v4M5.5 16v-4h13v4',
  ],
  [
    'load-balancer',
    'Load balancer',
    ['loadbalancer', 'verdeling', 'belasting', 'proxy'],
    'M3 12h5M8 12l5-7h7M8 12h12M8 12l5 7h7M17.5 2.5L20 5l-2.5 2.5M17.5 9.5L20 12l-2.5 2.5M17.5 16.5L20 19l-2.5 2.5',
  ],
  [
    'internet',
    'Internet',
    ['internet', 'wereld', 'cdn', 'domein'],
    'M21 12a9 9 0 1 1-18 0 9 9 0 0 1 18 0zM3 12h18M12 3c5 5.5 5 12.5 0 18M12 3c-5 5.5-5 12.5 0 18',
  ],
  [
    'device',
    'Devices and sensors',
    ['iot', 'sensor', 'apparaat', 'meter'],
    'M12 14v7M13.5 12.5a1.5 1.5 0 1 1-3 0 1.5 1.5 0 0 1 3 0zM8 16.5a5.7 5.7 0 0 1 0-8M16 8.5a5.7 5.7 0 0 1 0 8M5 19.5a10 10 0 0 1 0-14M19 5.5a10 10 0 0 1 0 14',
  ],
  [
    'delivery-pipeline',
    'Delivery pipeline',
    ['ci', 'cd', 'uitrol', 'bouwstraat', 'release'],
    'M12 12c-2-3-3.5-4.5-5.5-4.5a4.5 4.5 0 0 0 0 9c2 0 3.5-1.5 5.5-4.5s3.5-4.5 5.5-4.5a4.5 4.5 0 0 1 0 9c-2 0-3.5-1.5-5.5-4.5z',
  ],
  [
    'code',
    'Source code',
    ['code', 'broncode', 'repository', 'ontwikkeling'],
    'M8 6l-6 6 6 6M16 6l6 6-6 6M14 4l-4 16',
  ],
])

/**
 * The screen in monitoring repeats the path of desktop-app with a trace added, so a change to one
 * must be made in the other to keep them alike.
 */
const SECURITY = lineMarks('security', [
  [
    'auth',
    'Authentication',
    ['authenticatie', 'inloggen', 'sso', 'identiteit', 'idp'],
    'M12 2.5l8 3v6c0 5-3.4 8.4-8 10-4.6-1.6-8-5-8-10v-6zM13.5 10.5a1.5 1.5 0 1 1-3 0 1.5 1.5 0 0 1 3 0zM12 12v3.5',
  ],
  [
    'authorisation',
    'Authorisation',
    ['autorisatie', 'rechten', 'toegang', 'rollen', 'permissies'],
    'M12 15.5a4.5 4.5 0 1 1-9 0 4.5 4.5 0 0 1 9 0zM10.7 12.3L20 3M14.5 8.5l3 3M18 5l2.5 2.5',
  ],
  [
    'monitoring',
    'Monitoring',
    ['monitoring', 'bewaking', 'metrics', 'observability'],
    'M3 4h18v12H3zM12 16v4.5M8 20.5h8M6.5 10H9l1.5-2.5 3 5L15 10h2.5',
  ],
  [
    'logging',
    'Logging',
    ['logging', 'logs', 'logboek', 'audit trail'],
    'M8 6h13M8 12h13M8 18h13M3.5 6h.1M3.5 12h.1M3.5 18h.1',
  ],
  [
    'alerting',
    'Alerting',
    ['alert', 'alarm', 'melding', 'notificatie', 'oproep'],
    'M6 10a6 6 0 0 1 12 0c0 6 2 7 2 7H4s2-1 2-7M10 20.5a2.2 2.2 0 0 0 4 0',
  ],
  [
    'backup',
    'Backup',
    ['backup', 'herstel', 'restore', 'veiligstellen'],
    'M12 3v11M7.5 10l4.5 4.5 4.5-4.5M3 15v5h18v-5',
  ],
  [
    'firewall',
    'Firewall',
    ['firewall', 'zonering', 'netwerkbeveiliging', 'filter'],
    'M3 4h18v16H3zM3 9.3h18M3 14.6h18M12 4v5.3M7.5 9.3v5.3M16.5 9.3v5.3M12 14.6V20',
  ],
  [
    'secrets',
    'Secrets management',
    ['secrets', 'vault', 'sleutels', 'wachtwoorden', 'geheimen'],
    'M5 11h14v10H5zM8 11V7.5a4 4 0 0 1 8 0V11',
  ],
  [
    'certificate',
    'Certificate',
    ['certificaat', 'tls', 'ssl', 'pki'],
    'M20 9V4H4v12h6M8 8h8M8 12h3M19.5 15a3 3 0 1 1-6 0 3 3 0 0 1 6 0zM14.8 17.5V22l1.7-1 1.7 1v-4.5',
  ],
])

/** What kind of thing it is, whoever made it. */
export const GENERIC_MARKS: readonly BuiltInLogo[] = [
  ...DATA,
  ...INTEGRATION,
  ...APPLICATIONS,
  ...PLATFORM,
  ...SECURITY,
]
