/** The one scope under which topics are filed; it is no topic itself. */
export const TOPICS_PLACE = 'topics'
