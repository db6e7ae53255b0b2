import { randomUUID } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import sharp from 'sharp'
import { expect, test, vi } from 'vitest'
import type { Path } from '#/foundation/api/records/common'
import { Platform } from '../Platform'

const memory = vi.hoisted(() => ({ isFree: true }))
vi.mock('node:os', async importOriginal => {
  const os = await importOriginal<typeof import('node:os')>()
  return { ...os, freemem: () => (memory.isFree ? os.totalmem() : 0) }
})

test.runIf(process.platform === 'linux')(
  'what was made while memory was short is made anew, and what was made of it',
  async () => {
    const complaint = vi.spyOn(console, 'error').mockImplementation(() => {})
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    const platform = new Platform()
    const { files } = platform
    // What an earlier test has made of a file of that name lies in the cache.
    const [photo, large, larger] = [1, 2, 3].map(() => `${randomUUID()}.png` as Path)
    const drawn = Buffer.from(
      '<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"><path fill="#39c" d="M9 50L40 9l40 40z"/></svg>',
    )
    await files.keepUpload(photo, await sharp(drawn).png().toBuffer(), 'image/png')
    files.place(large, { kind: 'processed', process: 'clear', of: photo })
    files.place(larger, { kind: 'processed', process: 'clear', of: large })
    const read = async (path: Path) => readFile((await files.open(path))?.path ?? '')

    memory.isFree = false
    const plain = await read(large)
    memory.isFree = true
    const ofPlain = await read(larger)
    expect((await read(large)).equals(plain)).toBe(true)
    vi.runAllTimers()
    vi.useRealTimers()
    complaint.mockRestore()
    expect((await read(large)).equals(plain)).toBe(false)
    expect((await read(larger)).equals(ofPlain)).toBe(false)
    platform.close()
  },
)
