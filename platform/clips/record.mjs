// Records the clips anew: node platform/clips/record.mjs [name …]. Needs ffmpeg.
import { createServer } from 'vite'

const server = await createServer({
  configFile: false,
  appType: 'custom',
  // Only the drawing code is loaded; the client's prepared packages are left alone.
  cacheDir: '.cache/clips',
  optimizeDeps: { noDiscovery: true },
  server: { middlewareMode: true, ws: false, hmr: false, watch: null },
})
const { recordClips } = await server.ssrLoadModule('/platform/clips/recordClips.ts')
await recordClips(process.argv.slice(2))
await server.close()
