/**
 * Names the operating system by the first match in a user agent, going from special marks to
 * general ones.
 */
const WINDOWS_NAMES: Record<string, string> = {
  '10.0': 'Windows 10',
  '6.3': 'Windows 8.1',
  '6.2': 'Windows 8',
  '6.1': 'Windows 7',
  '6.0': 'Windows Vista',
  '5.2': 'Windows Server 2003',
  '5.1': 'Windows XP',
  '5.0': 'Windows 2000',
}

/** The operating system as the user agent tells it. */
export function osName(userAgent = navigator.userAgent): string {
  if (userAgent.includes('Windows Phone')) return 'Windows Phone'
  // Must precede the Linux check, because Android user agents usually contain 'Linux' too.
  if (userAgent.includes('Android')) return 'Android'
  if (/iPhone|iPad|iPod/.test(userAgent)) return 'iOS'
  if (/Macintosh|MacIntel|MacPPC|Mac68K/.test(userAgent)) return 'Mac'
  if (userAgent.includes('Linux')) return 'Linux'
  // An unlisted or absent version gives plain 'Windows'.
  const windows = userAgent.match(/Windows NT ([\d.]+)?/)
  return windows ? (WINDOWS_NAMES[windows[1] ?? ''] ?? 'Windows') : 'other'
}
