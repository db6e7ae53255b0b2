/*
 * Draws a wrench and a striped counter from fixed shapes.
 */
import type { Pen } from '../../../kit/Pen'

export function drawWrench(pen: Pen) {
  pen.place({ x: 70, y: 128, turn: -34 }, () => {
    pen.line('M0 30V-74', '#a8b3c2', 17)
    pen.path('M-24 -112L-10 -86H10L24 -112C34 -88 20 -62 0 -62C-20 -62 -34 -88 -24 -112Z', '#c3ccd8')
  })
}

/** Of a stall, with cloth down to the ground. */
export function drawCounter(pen: Pen) {
  pen.rect(-330, 210, 660, 30, '#b5794a', { rx: 6 })
  // Eleven stripes of 60 fill the 660 of the board, and the odd number makes both outer ones red.
  for (let stripe = 0; stripe < 11; stripe++)
    pen.rect(-330 + stripe * 60, 240, 60, 260, stripe % 2 ? '#fbf3e4' : '#d9604a')
}
