/** Where somebody's neck is: 100 units are the length from the eyes to the chin, (0, 0) lies below the chin. */
export type Collar = {
  /** Half the width of the neck. */
  half: number
  /** How far down the throat is bare. */
  front: number
  /** How far the chest is turned aside at the lower end of a jacket. */
  turn: number
  /** How high the left and the right shoulder are where an epaulette lies. */
  shoulders: [number, number]
}
