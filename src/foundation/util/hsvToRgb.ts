/** Hue in degrees, the others in percent. Gives red, green and blue from 0 to 255. */
export function hsvToRgb(hue: number, saturation: number, value: number): [number, number, number] {
  const sector = (hue % 360) / 60
  const rest = sector - Math.floor(sector)
  const v = value / 100
  const p = v * (1 - saturation / 100)
  const q = v * (1 - (rest * saturation) / 100)
  const t = v * (1 - ((1 - rest) * saturation) / 100)
  const colors = [
    [v, t, p],
    [q, v, p],
    [p, v, t],
    [p, q, v],
    [t, p, v],
    [v, p, q],
  ]
  const [red, green, blue] = colors[Math.floor(sector)].map(channel => Math.round(channel * 255))
  return [red, green, blue]
}
