const STEPS = 100

/** What is stored has no more places than anybody can see. */
export const roundAttrs = <Attrs extends Record<string, number | undefined>>(attrs: Attrs): Attrs =>
  Object.fromEntries(
    Object.entries(attrs).flatMap(([name, value]) =>
      value === undefined ? [] : [[name, Math.round(value * STEPS) / STEPS]],
    ),
  ) as Attrs
