import type { Placement } from 'react-aria/useOverlayPosition'

/** Sides follow the line of reading: "left" is where a line starts. Two letters give the side and where it aligns. */
const PLACEMENTS = {
  top: 'top',
  bottom: 'bottom',
  left: 'start',
  right: 'end',
  tl: 'top start',
  tr: 'top end',
  bl: 'bottom start',
  br: 'bottom end',
  lt: 'start top',
  lb: 'start bottom',
  rt: 'end top',
  rb: 'end bottom',
} satisfies Record<string, Placement>

export type PopoverPosition = keyof typeof PLACEMENTS

export const placementOf = (position: PopoverPosition): Placement => PLACEMENTS[position]
