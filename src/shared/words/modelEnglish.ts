import { translateFrom } from './interpolate.ts'
import { modelWords } from './model.ts'
import { textsIn } from './wordRows.ts'

const MODEL_WORDS = textsIn(modelWords, 'en')

/** What the model says by itself, when nobody hands it a lookup: English, whatever the person's language. */
export const MODEL_ENGLISH = translateFrom(MODEL_WORDS)
