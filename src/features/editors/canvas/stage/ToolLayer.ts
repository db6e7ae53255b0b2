import { Layer } from 'konva/lib/Layer.js'

/** Changes with each move of a hand, so where its elements lie is drawn only once somebody asks. */
export class ToolLayer extends Layer {
  override draw(): this {
    this._waitingForDraw = false
    this._hitGraphStale = true
    return this.drawScene()
  }
}
