/** The colours that a component is drawn for, whatever the page around it. */
export enum ThemeMode {
  LIGHT = 'light',
  DARK = 'dark',
}
