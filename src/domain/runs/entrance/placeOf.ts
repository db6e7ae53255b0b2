/** From where a press sends its task to the entrance. */
export function placeOf(button: Element | null): [x: number, y: number] | undefined {
  if (!button) return undefined
  const { x, y, width } = button.getBoundingClientRect()
  return [x + width / 2, y]
}
