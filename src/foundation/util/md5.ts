const loadHashes = () => Promise.all([import('@noble/hashes/legacy.js'), import('@noble/hashes/utils.js')])

/**
 * In lower-case hexadecimal, as the server expects it for passwords and uploads. The first screen needs none,
 * so its code comes with the first call.
 */
export async function md5(text: string): Promise<string> {
  const [{ md5: digest }, { bytesToHex, utf8ToBytes }] = await loadHashes()
  return bytesToHex(digest(utf8ToBytes(text)))
}
