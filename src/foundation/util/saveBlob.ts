const RELEASE_MS = 60_000

/** Saves a file to the device as browsers do. Safari goes on reading it for a while after the click. */
export function saveBlob(blob: Blob, fileName: string): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(blob)
  link.download = fileName
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), RELEASE_MS)
}
