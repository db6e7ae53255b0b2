/** Loaded on demand: together the drawings would weigh more than the rest of the kit. */
export const allIcons = import.meta.glob<string>('./svg/*.svg', {
  eager: true,
  query: '?raw',
  import: 'default',
})
