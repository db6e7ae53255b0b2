import { sway } from './motion'

/** What the camera sees at a moment: how near it is (1 is everything), and where it looks, from 0 to 1 each. */
type View = { near: number; x: number; y: number }
type Camera = { nearest: number; look: (time: number) => View }

const MIDDLE = 0.5
/** Begins and ends softly. */
const ease = (time: number) => time * time * (3 - 2 * time)

// Other languages only know the two ways that people ask for: closer, and away.
const CAMERAS: [RegExp, Camera][] = [
  [/camera (?:stays still|does not move)/, { nearest: 1, look: () => ({ near: 1, x: MIDDLE, y: MIDDLE }) }],
  [
    /push(?:es)? in|forward|dives|zooms? in|closer|camera (?:walks|moves through)|näher|heran|acerca|aproxima|mendekat|yaklaş|đến gần|приближ|ズームイン|近づ|다가|줌 ?인|ซูมเข้า|拉近|推近|推進|[أتي]قترب|करीब/,
    { nearest: 1.3, look: time => ({ near: 1 + ease(time) * 0.3, x: MIDDLE, y: 0.55 }) },
  ],
  [
    /pulls? back|moves back|zooms? out|draws back|entfernt sich|aleja|afasta|menjauh|uzaklaş|lùi (?:ra|xa)|отдаля|ズームアウト|離れ|遠ざか|멀어|줌 ?아웃|ซูมออก|拉远|拉遠|[أتي]بتعد|दूर/,
    { nearest: 1.3, look: time => ({ near: 1.3 - ease(time) * 0.3, x: MIDDLE, y: 0.55 }) },
  ],
  [
    /\bris(?:es|ing)\b|upwards|tilts up/,
    { nearest: 1.22, look: time => ({ near: 1.22, x: MIDDLE, y: 1 - ease(time) }) },
  ],
  // Two clips of one place: first all of it, then whoever is there.
  [/view over the water/, { nearest: 1.16, look: time => ({ near: 1.16, x: ease(time), y: 0.5 }) }],
  [/people arrive/, { nearest: 1.5, look: time => ({ near: 1.9 + ease(time) * 0.14, x: 0.62, y: 0.6 }) }],
  [
    /circles|sideways|right to left|moves left|\bpans?\b|view over|swings/,
    { nearest: 1.22, look: time => ({ near: 1.22, x: ease(time), y: 0.6 }) },
  ],
  [
    /floats|hand-held|hold it still|drifts?\b/,
    {
      nearest: 1.08,
      look: time => ({ near: 1.08, x: MIDDLE + sway(time) * 0.4, y: MIDDLE + sway(time, 2) * 0.5 }),
    },
  ],
]
const USUAL: Camera = {
  nearest: 1.05,
  look: time => ({ near: 1.025 - sway(time, 1, 0.25) * 0.025, x: MIDDLE, y: MIDDLE }),
}

const ABOUT_CAMERA = /[^,.;]*\bcamera\b[^,.;]*[,.;]?/gi

/** What a film's words say of the scene itself: nobody wants to see the camera. */
export const leaveOutCamera = (words: string) => words.replace(ABOUT_CAMERA, '').trim() || words

/** How the words want the camera to move; by itself it comes a little closer and goes back. */
export const findCamera = (words: string): Camera =>
  CAMERAS.find(([pattern]) => pattern.test(words))?.[1] ?? USUAL
