import { readForm } from '#/domain/forms/model/parseForm'
import { serializeForm } from '#/domain/forms/model/serializeForm'
import { digestText } from '#/foundation/media/digestFile'

/** Tells stored forms apart, however the server writes them down. */
export const digestForm = (form?: string): string =>
  digestText(JSON.stringify(serializeForm(readForm(form)).form))
