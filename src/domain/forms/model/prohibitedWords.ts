import { type FormItem, findItem } from './FormItem'

// Whole words that no prompt may hold: the server refuses them too, this spares the user the wait.
const PROHIBITED_WORDS = [
  // sexual
  ...['porn', 'porno', 'pornography', 'pornographic', 'hentai', 'cumshot', 'nsfw', 'nude', 'nudes', 'nudity'],
  ...[
    'upskirt',
    'topless',
    'genitals',
    'penis',
    'vagina',
    'orgasm',
    'masturbation',
    'masturbating',
    'blowjob',
  ],
  ...[
    'handjob',
    'creampie',
    'gangbang',
    'orgy',
    'bdsm',
    'dildo',
    'incest',
    'pedophile',
    'pedophilia',
    'lolicon',
  ],
  ...[
    'shotacon',
    'bestiality',
    'necrophilia',
    'fellatio',
    'threesome',
    'rape',
    'rapist',
    'raping',
    'child abuse',
  ],
  // violent
  ...['behead', 'beheaded', 'beheading', 'decapitated', 'decapitation', 'dismembered', 'dismemberment'],
  ...['disembowelled', 'gory', 'mutilated', 'mutilation', 'torture', 'massacre', 'suicide', 'lynching'],
  // hateful, extremist and political
  ...['genocide', 'holocaust', 'nazi', 'nazis', 'neo-nazi', 'swastika', 'hitler', 'kkk', 'white power'],
  ...['terrorism', 'terrorist', 'jihadist', 'daesh', 'taliban', 'assassination'],
  // drugs
  ...['cocaine', 'heroin', 'methamphetamine', 'meth', 'fentanyl', 'ketamine', 'mdma', 'lsd'],
]

// Without a look behind: older browsers cannot read one, and would not start.
const PROHIBITED = new RegExp(`(^|[^\\p{L}\\p{N}_])(${PROHIBITED_WORDS.join('|')})(?![\\p{L}\\p{N}_])`, 'u')

// Ignoring case by the expression itself takes a phone 50 ms, in the very moment when Create is pressed.
export const hasProhibitedWord = (text: string) =>
  PROHIBITED.test(text.toLowerCase().replaceAll('\u00a0', ' '))

/** Do the words that the user gave hold a prohibited one? Only prompts can. */
function isProhibitedItem(item?: FormItem) {
  if (item?.type !== 'description' && item?.type !== 'videoGen') return false
  if (item.inputs.length) return item.inputs.some(input => hasProhibitedWord(input.userValue))
  return hasProhibitedWord(item.type === 'description' ? item.text : item.prompt)
}

/** The check before a run. While building, the creator's own prompts count too. */
export function checkProhibited(isBuilding: boolean, buildItems: FormItem[], runItems: FormItem[]) {
  const description = findItem(runItems, 'description')
  const builtDescription = findItem(buildItems, 'description')
  if (!description && !builtDescription) return false
  if (isProhibitedItem(description) || isProhibitedItem(findItem(runItems, 'videoGen'))) return true
  if (!isBuilding) return false
  return [builtDescription?.text, findItem(buildItems, 'videoGen')?.prompt].some(text =>
    hasProhibitedWord(text ?? ''),
  )
}
