import type { SceneCanvas } from 'konva/lib/Canvas.js'
import type { Group } from 'konva/lib/Group.js'
import { Layer } from 'konva/lib/Layer.js'
import type { Node } from 'konva/lib/Node.js'
import type { Shape } from 'konva/lib/Shape.js'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'

export type Drawn = Group | Shape

const PATIENCE_MS = 1000

/**
 * A layer that draws what it is told to: some of its own elements, or some of another layer's. What changes is then drawn
 * alone, at its place between those that rest, however many they are.
 */
export class PartLayer extends Layer {
  private parts: readonly Drawn[] = []
  /** Draws whatever changes here meanwhile. */
  substitute?: Layer

  /** From the next frame on. Those that it has drawn already cost nothing. */
  take(parts: readonly Drawn[]): void {
    const isSame =
      parts.length === this.parts.length && parts.every((part, index) => part === this.parts[index])
    this.parts = parts
    if (!isSame) super.batchDraw()
  }

  override drawScene(canvas?: SceneCanvas, top?: Node): this {
    const { children } = this
    // A copy for somebody else has all of it.
    if (!canvas) this.children = [...this.parts]
    super.drawScene(canvas, top)
    this.children = children
    return this
  }

  /** Places change by `forgetPlaces` alone. */
  override draw(): this {
    this._waitingForDraw = false
    return this.drawScene()
  }

  override batchDraw(): this {
    if (!this.substitute) return super.batchDraw()
    this.substitute.batchDraw()
    return this
  }

  /** Something lies elsewhere now. A press shall not have to wait until that is drawn. */
  forgetPlaces(): void {
    this._hitGraphStale = true
    whenIdle(() => this._hitGraphStale && this.getStage() && this.drawHit(), PATIENCE_MS)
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
