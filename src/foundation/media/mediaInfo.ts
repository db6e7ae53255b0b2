const VIDEO_PATH = /\.(mp4|avi|mkv|mov|flv|wmv|mpeg|mpg|webm|3gp|gif)$/i

const ASPECTS = [
  { label: '1:2', ratio: 1 / 2 },
  { label: '3:4', ratio: 3 / 4 },
  { label: '1:1', ratio: 1 },
  { label: '4:3', ratio: 4 / 3 },
  { label: '2:1', ratio: 2 },
]

/** Animated pictures count as videos. */
export function isVideoUrl(address?: string): boolean {
  return VIDEO_PATH.test(address?.split('?')[0] ?? '')
}

/** What comes from a file picker or an upload, by its name. */
export function isVideoFileName(name = ''): boolean {
  return /\.(mp4|mov)$/i.test(name)
}

/** The usual proportions that come nearest; empty when the size is not known. */
export function nearestAspectLabel(width?: number, height?: number): string {
  if (!width || !height) return ''
  const distance = ({ ratio }: { ratio: number }) => Math.abs(ratio - width / height)
  return ASPECTS.reduce((nearest, aspect) => (distance(aspect) < distance(nearest) ? aspect : nearest)).label
}

/** Without the point and as it is written; null when the name ends otherwise. */
export function fileExtension(fileName = ''): string | null | undefined {
  if (!fileName) return undefined
  return /\.([a-z\d]+)$/i.exec(fileName)?.[1] ?? null
}
