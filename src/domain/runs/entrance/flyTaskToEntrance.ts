import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { ElementId } from '#/foundation/markers'

const FLIGHT_MS = 800
/** The entrance stands this far from the upper end corner. */
const ENTRANCE_INSET_PX = { side: 40, top: 20 }

/** In an arc, or up first and then across. */
type FlightRoute = 'arc' | 'corner'
type Offset = { diffX: number; diffY: number }
type Point = readonly [x: number, y: number]

/** Start, two points that bend the way, and the end. */
export function flightPath(route: FlightRoute, { diffX, diffY }: Offset): [Point, Point, Point, Point] {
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

/** Flies the new task from where the user pressed to where they will find it again. */
export function flyTaskToEntrance(route: FlightRoute = 'arc'): void {
  const start = useTaskStore.getState().animateStartPos
  const task = document.getElementById(ElementId.flyingTask)
  if (!start || !task) return
  const isMirrored = document.dir === 'rtl'
  const targetX = isMirrored ? ENTRANCE_INSET_PX.side : window.innerWidth - ENTRANCE_INSET_PX.side
  const diff = { diffX: targetX - start[0], diffY: ENTRANCE_INSET_PX.top - start[1] }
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
