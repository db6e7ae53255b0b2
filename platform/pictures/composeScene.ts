import { drawPortrait } from './faces'
import {
  drawDunes,
  drawForest,
  drawHills,
  drawMeadow,
  drawPeaks,
  drawShore,
  drawSky,
  drawStreaks,
} from './landscapes'
import { describePerson } from './people'
import type { Draw, Scene } from './Scene'

const RECIPES: [RegExp, Draw][] = [
  [/\b(man|woman|girl|boy|teenager|aunt|captain)\b/, drawPerson],
  [/dune/, drawDunes],
  [/forest/, drawForest],
  [/harbour|boat|sea|lake/, scene => void drawShore(scene)],
  [
    /mountain|peak/,
    scene => {
      drawSky(scene)
      drawPeaks(scene)
      drawHills(scene, { from: 0.68 })
    },
  ],
]

export function composeScene(scene: Scene) {
  const recipe = RECIPES.find(([words]) => words.test(scene.words))?.[1] ?? drawLand
  recipe(scene)
}

function drawLand(scene: Scene) {
  drawSky(scene)
  drawStreaks(scene)
  drawHills(scene)
  drawMeadow(scene)
}

function drawPerson(scene: Scene) {
  const { pen, width, height, words } = scene
  drawLand(scene)
  pen.startFigure()
  const scale = (height / 400) * 1.28
  pen.place({ x: width / 2 - 150 * scale, y: height - 404 * scale, scale }, () =>
    drawPortrait(pen, describePerson(words.split('; ')[0] ?? '', words)),
  )
}
