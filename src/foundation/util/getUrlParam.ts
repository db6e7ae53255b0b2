/** A value of the query, whatever the letter case of its name. Addresses with a hash route are read like plain ones. */
export function getUrlParam(name: string, address = window.location.href): string | null {
  const query = address.replace('#/', '').split('?')[1] ?? ''
  const start = `${name.toLowerCase()}=`
  const pair = query.split('&').find(part => part.toLowerCase().startsWith(start))
  return pair === undefined ? null : decodeValue(pair.slice(start.length))
}

function decodeValue(value: string): string {
  try {
    return decodeURIComponent(value)
  } catch {
    return decodeLegacy(value)
  }
}

/** Old links carry one character per escape, not UTF-8. */
function decodeLegacy(value: string): string {
  return value.replace(/%u([\da-f]{4})|%([\da-f]{2})/gi, (_match, unit?: string, byte?: string) =>
    String.fromCharCode(Number.parseInt(unit ?? byte ?? '', 16)),
  )
}
