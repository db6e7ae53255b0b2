import type { SceneCanvas } from 'konva/lib/Canvas.js'
import type { Group } from 'konva/lib/Group.js'
import { Layer } from 'konva/lib/Layer.js'
import type { Node } from 'konva/lib/Node.js'
import type { Shape } from 'konva/lib/Shape.js'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'

export type Drawn = Group | Shape

const PATIENCE_MS = 1000

/**
 * A layer that can leave some of its elements to others for a while. What moves is then drawn alone, at its place between
 * those that rest, however many they are.
 */
export class PartLayer extends Layer {
  /** Drawn in place of its own elements; they may belong to another layer. */
  parts?: readonly Drawn[]
  /** Draws whatever changes here meanwhile. */
  substitute?: Layer

  override drawScene(canvas?: SceneCanvas, top?: Node): this {
    const { children } = this
    // A copy for somebody else has all of it.
    if (!canvas) this.children = [...(this.parts ?? children)]
    super.drawScene(canvas, top)
    this.children = children
    return this
  }

  /** Where the elements lie is drawn when there is time for it, or once a press asks. */
  override draw(): this {
    this._waitingForDraw = false
    this._hitGraphStale = true
    if (this.children.length) whenIdle(() => this.prepareHits(), PATIENCE_MS)
    return this.drawScene()
  }

  private prepareHits(): void {
    if (this._hitGraphStale && !this.substitute && this.getStage()) this.drawHit()
  }

  override batchDraw(): this {
    if (!this.substitute) return super.batchDraw()
    this.substitute.batchDraw()
    return this
  }

  /** The library looks here at each move of the pointer. Only a press needs to know. */
  override getIntersection(): null {
    return null
  }

  findElement(point: { x: number; y: number }): Drawn | undefined {
    let found: Node | null = super.getIntersection(point)
    while (found && found.getParent() !== this) found = found.getParent()
    return (found ?? undefined) as Drawn | undefined
  }
}
