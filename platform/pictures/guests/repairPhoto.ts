import { clamp, type Raster, readRaster, toSharp } from '../kit/Raster'

const SCRATCH = 26

/** Takes scratches and dust out of an old print and gives it back its black and white. */
export async function repairPhoto(photo: Raster): Promise<Raster> {
  const { data, width, height } = photo
  const [near, wide] = await Promise.all([
    readRaster(toSharp(photo).median(7)),
    readRaster(toSharp(photo).median(13)),
  ])
  const mended = new Uint8Array(data.length)
  const counts = new Uint32Array(256)
  for (let at = 0; at < data.length; at += 3) {
    const difference = data[at + 1] - near.data[at + 1]
    // Scratches and dust are thin and light; eyes and buttons are dark.
    const isDamaged = difference > SCRATCH || data[at + 1] - wide.data[at + 1] > SCRATCH * 1.6
    for (let channel = 0; channel < 3; channel++)
      mended[at + channel] = isDamaged
        ? wide.data[at + channel]
        : data[at + channel] * 0.7 + near.data[at + channel] * 0.3
    counts[mended[at + 1]]++
  }
  const find = (share: number) => {
    let [value, sum] = [0, 0]
    while (value < 255 && sum + counts[value] < share * width * height) sum += counts[value++]
    return value
  }
  const [black, white] = [find(0.01), find(0.985)]
  const stretch = 232 / Math.max(60, white - black)
  const tones = Uint8Array.from({ length: 256 }, (_, value) => clamp((value - black) * stretch + 10))
  const clear = { data: mended.map(value => tones[value]), width, height }
  return readRaster(toSharp(clear).sharpen({ sigma: 1.1 }))
}
