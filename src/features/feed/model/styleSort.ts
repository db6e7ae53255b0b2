/** Orders of style lists, as the server takes them; the members' names stand in the address. */
export enum StyleSortType {
  new = 2,
  stylePopular = 200,
}

/** The generations of styles by their shown names, with the value that the server takes. */
export const StyleModelFilter = {
  all: '',
  'Style 1.0': 'SD1.5',
  'Style 1.5': 'SDXL',
  'Style 2.0': 'flux.1dev',
  'Style 3.0': 'qwen-image',
} as const
