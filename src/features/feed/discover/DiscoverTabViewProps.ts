export interface DiscoverTabViewProps {
  isOpen: boolean
  /** Opens the list beside this one. */
  step: (by: 1 | -1) => void
  openExplore: () => void
}
