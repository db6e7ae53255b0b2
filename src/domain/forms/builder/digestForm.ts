import { digestText } from '#/foundation/media/digestFile'
import { readForm } from '../model/parseForm'
import { serializeForm } from '../model/serializeForm'

/** Tells stored forms apart, however the server writes them down. */
export const digestForm = (form?: string): string =>
  digestText(JSON.stringify(serializeForm(readForm(form)).form))
