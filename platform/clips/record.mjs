// Records the clips anew: node platform/clips/record.mjs [name …]. Needs ffmpeg.
import { createServer } from 'vite'

const server = await createServer({
  configFile: false,
  appType: 'custom',
  server: { middlewareMode: true, ws: false, hmr: false, watch: null },
})
const { recordClips } = await server.ssrLoadModule('/platform/clips/recordClips.ts')
await recordClips(process.argv.slice(2))
await server.close()
