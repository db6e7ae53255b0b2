import { createRandom, pickFrom } from './chance'
import { type Colour, channelsOf, darken, lighten } from './colours'

/** How solid shapes are filled: flat, lit like round bodies, or as paper that throws a small shadow. */
export type Finish = 'flat' | 'round' | 'cut'

/**
 * A picture that can be laid into a drawing: a PNG with holes, and how fine each place of it must stay. What is sewn onto it,
 * such as buttons, comes onto the finished picture.
 */
export type Sheet = { file: Buffer; fine?: Buffer; sewn?: Buffer; width: number; height: number }

type Stop = Colour | [Colour, number]
type Attributes = Record<string, string | number>
type Box = { x: number; y: number; width: number; height: number }
type Placing = {
  x?: number
  y?: number
  scale?: number
  scaleY?: number
  turn?: number
  clip?: string
  opacity?: number
}

const round = (value: number) => Math.round(value * 100) / 100
const RIGHT_TO_LEFT = /[\u0590-\u08ff]/
const DRAPED = '<g data-cloth="1"'
const IS_SOLID = /^#[0-9a-f]{6}$/

/** Draws shapes, one on top of the other, on layers: the ground, and the figure that stands in front of it. */
export class Pen {
  private readonly definitions: string[] = []
  private readonly known = new Map<string, string>()
  private readonly layers = {
    ground: [] as string[],
    props: [] as string[],
    figure: [] as string[],
    fine: [] as string[],
    labels: [] as string[],
  }
  private shapes = this.layers.ground
  private readonly open: string[] = []
  private foreigners = 0
  /** Shapes from several hands get one light, so that they belong together. */
  isLitAsOne = false
  random: () => number
  finish: Finish

  constructor(
    private readonly seed: number,
    readonly width: number,
    readonly height: number,
    finish: Finish = 'flat',
  ) {
    this.random = createRandom(seed)
    this.finish = finish
  }

  /** Draws with the chances of a new sheet: somebody who is drawn several times stays the same. */
  drawAlike(draw: () => void) {
    const { random } = this
    this.random = createRandom(this.seed)
    draw()
    this.random = random
  }

  /** What follows stands beside the figure: as sharp, but no part of it. */
  startProps() {
    if (!this.open.length) this.shapes = this.layers.props
  }

  /** All that follows belongs to the figure. A scene inside a frame has no layers of its own. */
  startFigure() {
    if (!this.open.length) this.shapes = this.layers.figure
  }

  between(low: number, high: number): number {
    return low + this.random() * (high - low)
  }

  pick<T>(list: readonly T[]): T {
    return pickFrom(list, this.random)
  }

  times(count: number, draw: (index: number) => void) {
    for (let index = 0; index < count; index++) draw(index)
  }

  path(d: string, fill: Colour, attributes?: Attributes) {
    this.add('path', { d }, fill, attributes)
  }

  circle(x: number, y: number, radius: number, fill: Colour, attributes?: Attributes) {
    this.add('circle', { cx: round(x), cy: round(y), r: round(Math.max(0, radius)) }, fill, attributes)
  }

  ellipse(x: number, y: number, rx: number, ry: number, fill: Colour, attributes?: Attributes) {
    this.add('ellipse', { cx: round(x), cy: round(y), rx: round(rx), ry: round(ry) }, fill, attributes)
  }

  rect(x: number, y: number, width: number, height: number, fill: Colour, attributes?: Attributes) {
    const box = {
      x: round(x),
      y: round(y),
      width: round(Math.max(0, width)),
      height: round(Math.max(0, height)),
    }
    this.add('rect', box, fill, attributes)
  }

  line(d: string, stroke: Colour, width: number, attributes: Attributes = {}) {
    const look = {
      fill: 'none',
      stroke,
      'stroke-width': round(width),
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
    }
    this.shapes.push(tag('path', { d, ...look, ...attributes }))
  }

  /** Small letters would drown in paint: these come onto the finished picture. */
  label(draw: () => void) {
    const { shapes } = this
    this.shapes = this.layers.labels
    this.shapes.push(...this.open)
    draw()
    this.shapes.push(...this.open.map(() => '</g>'))
    this.shapes = shapes
  }

  get hasFaces(): boolean {
    return this.layers.fine.length > 0
  }

  get hasLabels(): boolean {
    return this.layers.labels.length > 0
  }

  /** Lays a picture into the drawing. */
  picture({ file, fine, sewn, width: across, height: down }: Sheet, box: Box) {
    const size = { width: across, height: down }
    const { x, y, width, height } = box
    const moves = `translate(${round(x)} ${round(y)}) scale(${width / across} ${height / down})`
    const lay = (bytes: Buffer) =>
      tag('use', {
        href: this.define('image', { ...size, href: dataUrl(bytes) }, '').slice(4, -1),
        transform: moves,
      })
    this.shapes.push(lay(file))
    if (fine) this.keepFine(lay(fine))
    if (sewn) this.label(() => this.shapes.push(lay(sewn)))
  }

  /** Only the shape of a sheet, in one colour. */
  silhouette(sheet: Sheet, box: Box, colour: Colour) {
    const [red, green, blue] = channelsOf(colour).map(value => round(value / 255))
    const values = `0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} 0 0 0 1 0`
    const filter = this.define(
      'filter',
      {},
      tag('feColorMatrix', { values, 'color-interpolation-filters': 'sRGB' }),
    )
    this.shapes.push(`<g filter="${filter}">`)
    this.picture({ ...sheet, fine: undefined }, box)
    this.shapes.push('</g>')
  }

  /** Shapes from elsewhere; their ids get names that nothing else in the drawing has. */
  foreign(svg: string) {
    const own = `f${this.foreigners++}-`
    this.shapes.push(
      svg
        .replaceAll(/\bid="/g, `id="${own}`)
        .replaceAll('url(#', `url(#${own}`)
        .replaceAll('href="#', `href="#${own}`),
    )
  }

  /** Where a face was drawn, brushes must stay fine. */
  markFace(x: number, y: number, across: number, down: number) {
    const fill = this.radial([
      ['#e0e0e0', 1],
      ['#c0c0c0', 0.9],
      ['#808080', 0],
    ])
    this.keepFine(tag('ellipse', { cx: x, cy: y, rx: across, ry: down, fill }))
  }

  /** Something stands in front of people here: nothing of them goes on under it. */
  hidePeople(d: string) {
    this.keepFine(tag('path', { d, fill: '#000' }))
  }

  /** Outlines of letters at size 1: they are neither lit nor cut from paper. */
  letters(d: string, fill: Colour, attributes: Attributes = {}) {
    const { stroke, ...look } = attributes
    if (stroke)
      this.shapes.push(tag('path', { d, fill: stroke, stroke, 'stroke-linejoin': 'round', ...look }))
    this.shapes.push(
      tag('path', { d, fill, ...(look.opacity === undefined ? {} : { opacity: look.opacity }) }),
    )
  }

  /** Text at size 1 in whatever font the machine has for it. */
  machineText(text: string, fill: Colour, attributes: Attributes = {}) {
    // Marks at the end of a line that runs the other way belong on its left.
    const line = RIGHT_TO_LEFT.test(text) ? `\u202b${text}\u202c` : text
    const words = line.replace(/[&<>]/g, sign => `&#${sign.charCodeAt(0)};`)
    const look = { 'font-size': 1, 'font-family': 'sans-serif', 'font-weight': 600, fill, ...attributes }
    this.shapes.push(tag('text', look, words))
  }

  /** Fills the whole picture. */
  cover(fill: Colour) {
    this.shapes.push(tag('rect', { width: this.width, height: this.height, fill }))
  }

  /** Moves, scales, turns, clips or fades what `draw` draws. */
  place(
    { x = 0, y = 0, scale = 1, scaleY = Math.abs(scale), turn = 0, clip, opacity }: Placing,
    draw: () => void,
  ) {
    const moves = `translate(${round(x)} ${round(y)}) rotate(${round(turn)}) scale(${round(scale)} ${round(scaleY)})`
    const clipping = clip ? ` clip-path="${this.clip(clip)}"` : ''
    const fading = opacity === undefined ? '' : ` opacity="${round(opacity)}"`
    const group = `<g transform="${moves}"${clipping}${fading}>`
    this.shapes.push(group)
    this.open.push(group)
    draw()
    this.open.pop()
    this.shapes.push('</g>')
  }

  /** Many small shapes that make up one big one must not be lit one by one. */
  withoutLight(draw: () => void) {
    const { finish } = this
    if (finish === 'round') this.finish = 'flat'
    draw()
    this.finish = finish
  }

  /** Lays cloth in folds: parts of it lie in light, others in shade. A finer frequency is the grain of wood. */
  drape(draw: () => void, baseFrequency = '0.019 0.006') {
    const folds = { type: 'fractalNoise', baseFrequency, numOctaves: 2, seed: 7 }
    const values = `${'2.1 0 0 0 -0.16 '.repeat(3)}0 0 0 0 1`
    const mixing = { operator: 'arithmetic', k1: 0.62, k2: 0.48 }
    const filter = this.define(
      'filter',
      { x: 0, y: 0, width: 1, height: 1, 'color-interpolation-filters': 'sRGB' },
      [
        tag('feTurbulence', folds),
        tag('feColorMatrix', { values, result: 'light' }),
        tag('feComposite', { in: 'SourceGraphic', in2: 'light', ...mixing }),
      ].join(''),
    )
    this.shapes.push(`${DRAPED} filter="${filter}">`)
    draw()
    this.shapes.push('</g>')
  }

  /** Out of focus. */
  blur(radius: number, draw: () => void) {
    const room = { x: -0.2, y: -0.2, width: 1.4, height: 1.4 }
    const filter = this.define('filter', room, tag('feGaussianBlur', { stdDeviation: round(radius) }))
    this.shapes.push(`<g filter="${filter}">`)
    draw()
    this.shapes.push('</g>')
  }

  /** The same shapes from other stuff: dark, middle and light places take its shades, unevenly if it has a grain. */
  recast(shades: readonly Colour[], grain: string | undefined, draw: () => void) {
    const ramps = ['R', 'G', 'B'].map((name, channel) => {
      const tableValues = shades.map(shade => round((channelsOf(shade)[channel] ?? 0) / 255)).join(' ')
      return tag(`feFunc${name}`, { type: 'table', tableValues })
    })
    const grey = { values: `${'0.36 0.7 0.14 0 -0.08 '.repeat(3)}0 0 0 1 0` }
    const steps = [tag('feColorMatrix', grey), tag('feComponentTransfer', { result: 'cast' }, ramps.join(''))]
    if (grain) {
      const values = `${'1.7 0 0 0 0 '.repeat(3)}0 0 0 0 1`
      steps.push(
        tag('feTurbulence', { type: 'fractalNoise', baseFrequency: grain, numOctaves: 2, seed: 3 }),
        tag('feColorMatrix', { values, result: 'grain' }),
        tag('feComposite', { in: 'cast', in2: 'grain', operator: 'arithmetic', k1: 0.5, k2: 0.58 }),
      )
    }
    const look = { 'color-interpolation-filters': 'sRGB' }
    this.shapes.push(`<g filter="${this.define('filter', look, steps.join(''))}">`)
    draw()
    this.shapes.push('</g>')
  }

  /** Whatever `draw` draws is only seen where `shape` is; its glow does not count. */
  inside(shape: () => void, draw: () => void) {
    const { shapes } = this
    this.shapes = []
    shape()
    const outline = this.shapes.join('')
    this.shapes = shapes
    const white = this.define(
      'filter',
      {},
      tag('feColorMatrix', { values: `${'0 0 0 0 1 '.repeat(3)}0 0 0 2.4 -1.2` }),
    )
    const mask = this.define('mask', {}, `<g filter="${white}">${outline}</g>`)
    this.shapes.push(`<g mask="${mask}">`)
    draw()
    this.shapes.push('</g>')
  }

  /** A gradient from top to bottom, or towards the given corner. */
  linear(stops: Stop[], toX = 0, toY = 1): string {
    return this.define('linearGradient', { x1: 0, y1: 0, x2: toX, y2: toY }, renderStops(stops))
  }

  radial(stops: Stop[], x = 0.5, y = 0.5, radius = 0.5): string {
    return this.define('radialGradient', { cx: x, cy: y, r: radius }, renderStops(stops))
  }

  /** A light that fades into nothing. */
  glow(x: number, y: number, radius: number, colour: Colour, strength = 0.6) {
    const fill = this.radial([
      [colour, strength],
      [colour, strength * 0.35],
      [colour, 0],
    ])
    this.shapes.push(tag('circle', { cx: round(x), cy: round(y), r: round(radius), fill }))
  }

  /** A soft shadow on the ground. */
  shadow(x: number, y: number, width: number, strength = 0.32) {
    const fill = this.radial([
      ['#1a0f33', strength],
      ['#1a0f33', strength * 0.6],
      ['#1a0f33', 0],
    ])
    this.shapes.push(
      tag('ellipse', { cx: round(x), cy: round(y), rx: round(width), ry: round(width * 0.16), fill }),
    )
  }

  /** A wavy line as a function of x; never the same twice. */
  wave(height: number, density = 1): (x: number) => number {
    const [first, second, third] = [this.random() * 9, this.random() * 9, this.random() * 9]
    return x =>
      height *
      (Math.sin(x * 0.011 * density + first) +
        0.5 * Math.sin(x * 0.027 * density + second) +
        0.25 * Math.sin(x * 0.061 * density + third))
  }

  /** Everything under a wavy line, down to `bottom`. */
  ridge(wave: (x: number) => number, base: number, fill: Colour, bottom = this.height) {
    let d = `M0 ${bottom}`
    for (let x = 0; x <= this.width + 6; x += 6) d += `L${x} ${(base + wave(x)).toFixed(1)}`
    this.path(`${d}L${this.width + 6} ${bottom}Z`, fill)
  }

  svg(
    layer: 'ground' | 'figure' | 'fine' | 'labels' | 'front' | 'all',
    width: number,
    height: number,
  ): Buffer {
    const { ground, props, figure } = this.layers
    const front = [...props, ...figure]
    // Only the outline of the figure is asked for: folds would take their time for nothing.
    const plain = () => figure.map(shape => (shape.startsWith(DRAPED) ? '<g>' : shape))
    const shapes =
      layer === 'all'
        ? [...ground, ...front]
        : layer === 'front'
          ? front
          : layer === 'figure'
            ? plain()
            : this.layers[layer]
    return Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${this.width} ${this.height}" preserveAspectRatio="none"><defs>${this.definitions.join('')}</defs>${shapes.join('')}</svg>`,
    )
  }

  private keepFine(shape: string) {
    this.layers.fine.push(...this.open, shape, ...this.open.map(() => '</g>'))
  }

  private add(name: string, shape: Attributes, fill: Colour, attributes: Attributes = {}) {
    if (this.finish === 'cut' && IS_SOLID.test(fill) && !('opacity' in attributes)) {
      const { transform = '' } = attributes
      for (const [distance, opacity] of [
        [3.4, 0.1],
        [1.8, 0.16],
      ] as const) {
        const moved = { ...attributes, transform: `translate(${distance * 0.5} ${distance}) ${transform}` }
        this.shapes.push(tag(name, { ...shape, ...moved, fill: '#1a0f33', opacity }))
      }
    }
    this.shapes.push(
      tag(name, { ...shape, fill: this.finish === 'round' ? this.light(fill) : fill, ...attributes }),
    )
  }

  /** The light comes from the upper left. */
  private light(fill: Colour): string {
    if (!IS_SOLID.test(fill)) return fill
    return this.radial([lighten(fill, 0.34), fill, darken(fill, 0.26)], 0.34, 0.26, 0.86)
  }

  private clip(d: string): string {
    return this.define('clipPath', {}, `<path d="${d}"/>`)
  }

  private define(name: string, attributes: Attributes, content: string): string {
    const key = `${name}${JSON.stringify(attributes)}${content}`
    const known = this.known.get(key)
    if (known) return known
    const id = `d${this.known.size}`
    this.definitions.push(tag(name, { id, ...attributes }, content))
    this.known.set(key, `url(#${id})`)
    return `url(#${id})`
  }
}

function dataUrl(file: Buffer): string {
  const type = file[0] === 0xff ? 'jpeg' : 'png'
  return `data:image/${type};base64,${file.toString('base64')}`
}

function tag(name: string, attributes: Attributes, content = ''): string {
  const pairs = Object.entries(attributes).map(([key, value]) => `${key}="${value}"`)
  return `<${name} ${pairs.join(' ')}>${content}</${name}>`
}

function renderStops(stops: Stop[]): string {
  return stops
    .map((stop, index) => {
      const [colour, opacity] = typeof stop === 'string' ? [stop, 1] : stop
      const offset = round(index / (stops.length - 1))
      return tag('stop', {
        offset,
        'stop-color': colour,
        ...(opacity < 1 ? { 'stop-opacity': round(opacity) } : {}),
      })
    })
    .join('')
}
