/** What the ready backgrounds show, by the name of their label. */
export const BACKGROUND_PLACES: Record<string, string[]> = {
  Nature: [
    'a quiet beach at sunset',
    'a misty forest in the morning',
    'snowy mountain peaks on a bright day',
    'smooth desert dunes at dusk',
    'a meadow in the golden hour',
    'a night sky with many stars',
    'a lake at dawn',
  ],
  Rooms: [
    'a living room with a sofa',
    'an old library in warm light',
    'a kitchen in bright daylight',
    'a tiled courtyard',
    'an attic with a small window',
    'a balcony in summer',
  ],
  City: [
    'an old street with lanterns at night',
    'a neon street after the rain',
    'a rooftop above the city at dusk',
    'a canal in the evening',
    'a hillside of small houses',
    'a street in the morning',
  ],
  Plain: [
    'a violet velvet curtain',
    'big clouds over the horizon in pink',
    'an empty corner in soft light',
    'an empty corner with a blue wall',
  ],
}
