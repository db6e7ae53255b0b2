const COUNT = 300
const RADIUS_PX = 1.3
/** Seconds that one particle shines, at least and at most. */
const LIFE_S = '2.7, 9.0'
/** From the moon's middle: where particles begin to show, and how far out they are born. */
const RING_PX = '104.0, 330.0'
/** As with the dust that is drawn: the words below stay clear. */
const WORDS_PX = '84.0, 124.0'
const MAX_SPEED = '22.2'
/** After a pause they go on from where they were. */
const LONGEST_STEP_S = 0.1

/** Two numbers for the place, two for the speed; then age from 0 to 1, length of life, and size. */
const ATTRIBUTES = [
  ['place', 2],
  ['speed', 2],
  ['age', 1],
  ['life', 1],
  ['size', 1],
] as const
/** Names of drivers that only pretend to be one: the phone would have to draw each grain itself. */
const SOFTWARE = /swiftshader|llvmpipe|softpipe|software|basic render/i
const FLOATS = 7
const FLOAT_BYTES = 4

/** Moves each particle a step along the current and draws it, in one go. */
const MOVE = `#version 300 es
precision highp float;
uniform float time, step, seed, halfSide, pixels;
in vec2 place, speed;
in float age, life, size;
out vec2 nextPlace, nextSpeed;
out float nextAge, nextLife, nextSize, light;

float chance(float kind) {
  return fract(sin(float(gl_VertexID) * 12.9898 + kind * 78.233 + seed + floor(time)) * 43758.5453);
}

void main() {
  nextAge = age + step / max(life, 0.1);
  if (life == 0.0 || nextAge >= 1.0) {
    float angle = chance(1.0) * 6.2832;
    nextPlace = vec2(cos(angle), sin(angle)) * mix(${RING_PX}, pow(chance(2.0), 1.6));
    nextSpeed = vec2(0.0);
    nextAge = life == 0.0 ? chance(3.0) : 0.0;
    nextLife = mix(${LIFE_S}, chance(4.0));
    nextSize = mix(0.5, 1.7, pow(chance(5.0), 2.0));
  } else {
    vec2 at = place / 90.0 + seed;
    float way = 2.0 * (sin(at.x + time * 0.11) + cos(at.y * 0.9 - time * 0.07)) + sin((at.x + at.y) * 1.6);
    nextSpeed = speed * 0.995 + vec2(cos(way), sin(way)) * step * 12.0;
    nextSpeed *= min(1.0, ${MAX_SPEED} / max(length(nextSpeed), 0.001));
    nextPlace = place + nextSpeed * step;
    nextLife = life;
    nextSize = size;
  }
  float words = smoothstep(${WORDS_PX}, nextPlace.y + abs(nextPlace.x) / 4.0);
  light = sin(nextAge * 3.1416) * (1.0 - words) * mix(0.95, 0.45, nextSize / 1.7);
  gl_Position = vec4(nextPlace / halfSide * vec2(1.0, -1.0), 0.0, 1.0);
  gl_PointSize = ${RADIUS_PX.toFixed(1)} * 2.0 * nextSize * pixels + 1.0;
}`

const SHINE = `#version 300 es
precision mediump float;
in float light;
out vec4 color;
void main() {
  float away = length(gl_PointCoord - 0.5) * 2.0;
  color = vec4(1.0) * light * (1.0 - smoothstep(0.5, 1.0, away));
}`

/**
 * White dust on a square canvas, moved and drawn by the graphics processor alone. Gives back what draws the next
 * frame; nothing where there is no such processor, or where it refuses.
 */
export function createParticles(
  canvas: OffscreenCanvas,
  sidePx: number,
): ((now: number) => void) | undefined {
  const gl = canvas.getContext('webgl2', { failIfMajorPerformanceCaveat: true, antialias: false })
  const program = gl && !SOFTWARE.test(nameDriver(gl)) && link(gl)
  if (!gl || !program) return undefined

  const uniform = (name: string) => gl.getUniformLocation(program, name)
  const [time, step] = [uniform('time'), uniform('step')]
  // biome-ignore lint/correctness/useHookAtTopLevel: a call to the graphics processor.
  gl.useProgram(program)
  gl.uniform1f(uniform('seed'), Math.random() * 10)
  gl.uniform1f(uniform('halfSide'), sidePx / 2)
  gl.uniform1f(uniform('pixels'), canvas.width / sidePx)
  gl.enable(gl.BLEND)
  gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA)
  let [source, target] = [createState(gl, program), createState(gl, program)]
  const feedback = gl.createTransformFeedback()
  let last = 0
  let age = 0

  return now => {
    const seconds = Math.min((now - last) / 1000, LONGEST_STEP_S)
    last = now
    age += seconds
    gl.uniform1f(time, age)
    gl.uniform1f(step, seconds)
    gl.clear(gl.COLOR_BUFFER_BIT)
    gl.bindVertexArray(source.reader)
    gl.bindTransformFeedback(gl.TRANSFORM_FEEDBACK, feedback)
    gl.bindBufferBase(gl.TRANSFORM_FEEDBACK_BUFFER, 0, target.buffer)
    gl.beginTransformFeedback(gl.POINTS)
    gl.drawArrays(gl.POINTS, 0, COUNT)
    gl.endTransformFeedback()
    gl.bindBufferBase(gl.TRANSFORM_FEEDBACK_BUFFER, 0, null)
    ;[source, target] = [target, source]
  }
}

function nameDriver(gl: WebGL2RenderingContext): string {
  const names = gl.getExtension('WEBGL_debug_renderer_info')
  return String(gl.getParameter(names?.UNMASKED_RENDERER_WEBGL ?? gl.RENDERER))
}

function link(gl: WebGL2RenderingContext): WebGLProgram | undefined {
  const program = gl.createProgram()
  for (const [type, text] of [
    [gl.VERTEX_SHADER, MOVE],
    [gl.FRAGMENT_SHADER, SHINE],
  ] as const) {
    const shader = gl.createShader(type)
    if (!shader) return undefined
    gl.shaderSource(shader, text)
    gl.compileShader(shader)
    gl.attachShader(program, shader)
  }
  const results = ATTRIBUTES.map(([name]) => `next${name[0].toUpperCase()}${name.slice(1)}`)
  gl.transformFeedbackVaryings(program, results, gl.INTERLEAVED_ATTRIBS)
  gl.linkProgram(program)
  return gl.getProgramParameter(program, gl.LINK_STATUS) ? program : undefined
}

/** All particles as they are. A life of 0 means that one is still to be born. */
function createState(gl: WebGL2RenderingContext, program: WebGLProgram) {
  const buffer = gl.createBuffer()
  const reader = gl.createVertexArray()
  gl.bindVertexArray(reader)
  gl.bindBuffer(gl.ARRAY_BUFFER, buffer)
  gl.bufferData(gl.ARRAY_BUFFER, COUNT * FLOATS * FLOAT_BYTES, gl.DYNAMIC_COPY)
  let offset = 0
  for (const [name, size] of ATTRIBUTES) {
    const place = gl.getAttribLocation(program, name)
    gl.enableVertexAttribArray(place)
    gl.vertexAttribPointer(place, size, gl.FLOAT, false, FLOATS * FLOAT_BYTES, offset * FLOAT_BYTES)
    offset += size
  }
  gl.bindBuffer(gl.ARRAY_BUFFER, null)
  return { buffer, reader }
}
