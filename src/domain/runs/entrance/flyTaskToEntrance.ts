import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { ElementId } from '#/foundation/markers'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'

const FLIGHT_MS = 800
/** On the phone the entrance stands this far from the upper end corner. */
const ENTRANCE_INSET_PX = { side: 40, top: 20 }
/** Half of what flies. */
const LIGHT_PX = 18

/** In an arc, or up first and then across. */
type FlightRoute = 'arc' | 'corner'
type Offset = { diffX: number; diffY: number }
type Point = readonly [x: number, y: number]

/** Start, two points that bend the way, and the end. */
function flightPath(route: FlightRoute, { diffX, diffY }: Offset): [Point, Point, Point, Point] {
  return route === 'corner'
    ? [
        [0, 0],
        [0, 0.3 * diffY],
        [0, diffY],
        [diffX, diffY],
      ]
    : [
        [0, 0],
        [0.5 * diffX, -0.65 * diffY],
        [diffX, 0.75 * diffY],
        [diffX, diffY],
      ]
}

/** Where tasks are found now: in their open column, at the entrance, or where that stands once it is back. */
export function findLanding(): Point {
  for (const id of [ElementId.taskSidebarTop, ElementId.taskEntrance]) {
    const { x, y, width, height } = document.getElementById(id)?.getBoundingClientRect() ?? new DOMRect()
    const isInView = width > 0 && y >= 0 && y < window.innerHeight
    if (!isInView) continue
    if (id === ElementId.taskSidebarTop)
      document.getElementById(ElementId.taskQueue)?.scrollTo({ top: 0, behavior: smoothScroll() })
    return [x + width / 2 - LIGHT_PX, y + height / 2 - LIGHT_PX]
  }
  const { side, top } = ENTRANCE_INSET_PX
  return [document.dir === 'rtl' ? side : window.innerWidth - side, top]
}

/** Flies the new task from where the user pressed to where they will find it again. */
export function flyTaskToEntrance(route: FlightRoute = 'arc'): void {
  const start = useTaskStore.getState().animateStartPos
  const task = document.getElementById(ElementId.flyingTask)
  if (!start || !task) return
  const [targetX, targetY] = findLanding()
  const diff = { diffX: targetX - start[0], diffY: targetY - start[1] }
  const [from, bendA, bendB, to] = flightPath(route, diff)

  task.style.left = `${start[0]}px`
  task.style.top = `${start[1]}px`
  task.style.offsetPath = `path("M ${from} C ${bendA} ${bendB} ${to}")`
  task.hidden = false
  const flight = task.animate(
    [
      { offsetDistance: '0%', opacity: 0 },
      { offsetDistance: '20%', opacity: 1, offset: 0.2 },
      { offsetDistance: '50%', opacity: 1, offset: 0.5 },
      { offsetDistance: '100%', opacity: 0 },
    ],
    { duration: FLIGHT_MS, easing: 'cubic-bezier(0, 0, 0.24, 0.91)' },
  )
  flight.onfinish = () => {
    task.hidden = true
  }
}
