/*
 * Plans the films of workflow nodes: the content returned describes a film by its photo or parts,
 * its words and its tune. makeFilm starts from a still and joinFilms from films that have arrived,
 * and both take the size from a still through measureFilm.
 */
import type { Path, SizeTag } from '#/foundation/api/records/common'
import { leaveOutCamera } from '../clips/camera'
import { seedOf } from '../keeping/ids'
import type { Platform } from '../Platform'
import { imagine } from '../runs/imagine'
import { stillBeside } from '../runs/keepResult'
import type { Made, Work } from './Work'

const LONG_SIDE = 1024
const [SHORTEST, USUAL, LONGEST] = [2, 4, 7]

/** A film node: its frame moves as the words say. Without a frame, the words give that, too. */
export async function makeFilm({ platform, task, step, arrived, seed }: Work): Promise<Made> {
  const { prompt, duration, selectAudioId, useAi, frames = [], action } = step.node.videoInfo ?? {}
  const motion = platform.catalogue.styles.actions.find(({ id }) => id === action?.selectId)
  // The prompt of a chosen action wins over the node's own, and the title is the last resort. A
  // port that got a file or nothing leaves an empty string.
  const words = (motion?.prompt ?? prompt?.text ?? step.node.title).replace(/\$\{([^}]+)\}/g, (_, port) => {
    const given = arrived.get(port)
    return given && 'text' in given ? (given.shows ?? given.text) : ''
  })
  const own = frames.flatMap(({ imageUrl, path }) => (imageUrl ? `${path}${imageUrl}` : []))
  // Files that arrived go before the node's own frames, and only the first is used. The default is
  // evaluated only if there are none, so drawFrame runs just then.
  const [photo = drawFrame()] = [...listFiles(arrived), ...own]
  // Kept between 2 and 7: "10" gives 7, "1" gives 2, and a missing duration or 0 gives 4.
  const seconds = Math.min(LONGEST, Math.max(SHORTEST, Number(duration) || USUAL))
  const tune = Number(selectAudioId) || (useAi ? seedOf(words) : undefined)
  const content = { kind: 'film', photo, words, seconds, ...(tune ? { tune } : {}) } as const
  return { picture: { content, creationInfo: await measureFilm(platform, photo) } }

  function drawFrame(): Path {
    const place = `${task.job.folder}${task.traceId}-${step.id}.jpg`
    const wishes = { prompt: leaveOutCamera(words), styleId: '', sizeId: '2', inputs: [] } as const
    platform.files.place(place, imagine(platform, task.appId, { ...wishes, inputs: [] }, seed))
    return place
  }
}

/** A stitcher: the films that arrived, in the order of its slots. */
export async function joinFilms({ platform, step, arrived }: Work): Promise<Made> {
  const { seq = [], selectAudioId } = step.node.mergeInfo ?? {}
  const slots = seq.map(({ id }) => id)
  // A port that is not among the slots has index -1 and so comes first.
  const films = listFiles(new Map([...arrived].sort(([a], [b]) => slots.indexOf(a) - slots.indexOf(b))))
  const [first] = films
  if (!first) throw new Error('There is no film to begin with')
  const tune = Number(selectAudioId) || undefined
  const content = { kind: 'joined', films, ...(tune ? { tune } : {}) } as const
  return { picture: { content, creationInfo: await measureFilm(platform, stillBeside(first)) } }
}

function listFiles(arrived: Work['arrived']): Path[] {
  return [...arrived.values()].flatMap(given => ('file' in given ? given.file : []))
}

async function measureFilm({ files }: Platform, still: Path): Promise<SizeTag> {
  const { width, height } = await files.measure(still)
  // The longer side becomes 1024, for small stills too: 800 by 600 is scaled by 1.28 to 1024*768.
  const scale = LONG_SIDE / Math.max(width, height)
  return `size:${Math.round(width * scale)}*${Math.round(height * scale)}`
}
