// Records the clips anew: node platform/clips/record.mjs [name …]. Needs ffmpeg; for the name `tunes`, opusenc.
import { createServer } from 'vite'

const server = await createServer({
  configFile: false,
  appType: 'custom',
  // Only the drawing code is loaded; the client's prepared packages are left alone.
  cacheDir: '.cache/clips',
  optimizeDeps: { noDiscovery: true },
  server: { middlewareMode: true, ws: false, hmr: false, watch: null },
})
const names = process.argv.slice(2)
if (names[0] === 'tunes') {
  const { recordTunes } = await server.ssrLoadModule('/platform/clips/recordTunes.ts')
  await recordTunes()
} else {
  const { recordClips } = await server.ssrLoadModule('/platform/clips/recordClips.ts')
  await recordClips(names)
}
await server.close()
