export const nextFrame = () => new Promise<number>(requestAnimationFrame)

/** Notes how long each frame takes, from `start` to `stop`. */
export function watchFrames() {
  const frames: number[] = []
  let isWatching = false
  return {
    frames,
    async start() {
      isWatching = true
      for (let last = await nextFrame(); isWatching; ) {
        const now = await nextFrame()
        frames.push(now - last)
        last = now
      }
    },
    stop() {
      isWatching = false
    },
  }
}
