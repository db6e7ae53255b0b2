/*
 * Draws a page with a table of requests for each client file that mentions them. The client's
 * sources are read as text whenever the page is drawn, and the addresses found there are compared
 * with the platform's routes. Both sides first lose the names of their parameters, since client
 * and platform may call the same one differently.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Api } from '../serving/Api'
import { requiredFields } from '../serving/requiredFields'
import { escapeText } from '../util/escapeText'
import { drawPage } from './drawPage'

const ROOT = join(import.meta.dirname, '../..')
const FOLDERS = ['src/foundation/api', 'src/foundation/net', 'src/foundation/platform']
/**
 * Takes an address up to the quote or backtick that closes it. `matchAll` throws without the `g`.
 */
const ADDRESS = /(\/(?:api|cmsapi|open-api)\/[^'"`]+)['"`]/g
const OTHERS = 'Screens to come, and programs of others'

/** What a server has to answer, as the platform itself does: grouped by the file whose types say what travels. */
export function drawAddresses(routes: Api['routes']): string {
  const askers = readAskers()
  const groups = new Map<string, string[]>()
  for (const { method, path, isOpen } of routes.toSorted((a, b) => (a.path < b.path ? -1 : 1))) {
    // The slash at the end of both keeps to whole segments: "/api/user/" begins "/api/user/:/" but
    // not "/api/users/".
    const asked = askers.filter(({ start }) => `${withoutNames(path)}/`.startsWith(start))
    // Several files may share a beginning; the longest says most about the route. A route without
    // any goes to the last table.
    const file = asked.sort((a, b) => b.start.length - a.start.length)[0]?.file ?? OTHERS
    const fields = requiredFields(method, path).map(({ name, value }) => (value ? `${name}=${value}` : name))
    const row = [`${method.toUpperCase()} ${path}`, isOpen ? 'anybody' : 'signed in', fields.join(', ')]
    const cells = row.map(text => `<td>${escapeText(text)}</td>`)
    groups.set(file, [...(groups.get(file) ?? []), `<tr>${cells.join('')}</tr>`])
  }
  // As 1 or 0 it outweighs the names: the group of others comes last, and the rest follow by file
  // name.
  const isOther = ([file]: [string, unknown]) => Number(file === OTHERS)
  const tables = [...groups]
    .sort((a, b) => isOther(a) - isOther(b) || (a[0] < b[0] ? -1 : 1))
    .map(
      ([file, rows]) => `<h2>${escapeText(file)}</h2>
<table><tr><th>Request</th><th>Who may ask</th><th>Has to carry</th></tr>${rows.join('')}</table>`,
    )
  return drawPage(
    'Requests',
    `<main class="records"><a href="/platform">Back to the phone</a><h1>Requests</h1>
<p>Everything that a server has to answer. The file above each table has the types of what is sent and answered.</p>
${tables.join('')}</main>`,
  )
}

/** Every address that the client has written down, and where. */
function readAskers(): { start: string; file: string }[] {
  return FOLDERS.flatMap(folder =>
    readdirSync(join(ROOT, folder)).flatMap(name => {
      if (!name.endsWith('.ts') || name.includes('.test.')) return []
      const text = readFileSync(join(ROOT, folder, name), 'utf8')
      // What a template fills in counts as a parameter: "/api/x/${id}" becomes "/api/x/:/", just
      // as the route "/api/x/:key" does.
      return [...text.matchAll(ADDRESS)].map(([, address]) => {
        return {
          start: `${withoutNames(address.replaceAll(/\$\{[^}]*\}/g, ':'))}/`,
          file: `${folder}/${name}`,
        }
      })
    }),
  )
}

const withoutNames = (path: string) => path.replaceAll(/:\w*/g, ':')
