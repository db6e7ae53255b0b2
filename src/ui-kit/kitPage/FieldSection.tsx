/*
 * Shows the kit's inputs: text fields, suggestions, text areas, code entry, sliders, a select and
 * a file picker. Fields that are meant to be tried are controlled by state in this section, while
 * the size samples and several others are left without a value. Disabled samples have fixed
 * values. Nothing is submitted or stored, so the input is gone once the section unmounts.
 */
import { useRef, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { ContentEditableInput } from '#/ui-kit/controls/ContentEditableInput'
import { FileInput, type FileInputHandle } from '#/ui-kit/controls/FileInput'
import { OtpInput } from '#/ui-kit/controls/OtpInput'
import { Select } from '#/ui-kit/controls/Select'
import { Slider } from '#/ui-kit/controls/Slider'
import { TagSuggestInput } from '#/ui-kit/controls/TagSuggestInput'
import { TextArea } from '#/ui-kit/controls/TextArea'
import { TextInput, type TextInputSize } from '#/ui-kit/controls/TextInput'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Sample } from './Sample'

const SIZES: TextInputSize[] = ['nano', 'mini', 'small', 'middle', 'large']
/**
 * "as const" keeps the keys as the literals 'calm', 'bright' and 'wild'. The type of the mood
 * state is derived from them; without it the keys would widen to string and a wrong key would
 * compile.
 */
const MOODS = [
  { key: 'calm', label: 'Calm' },
  { key: 'bright', label: 'Bright' },
  { key: 'wild', label: 'Wild' },
] as const

/**
 * Lengths run from one short word to a whole phrase, so the suggestions are shown with tags of
 * very different widths. The two spreads only split the list over two lines.
 */
const ANIMALS = [
  ...['A fox in a raincoat', 'Two owls', 'A sleepy cat', 'Whale', 'A hedgehog with an umbrella', 'Swan'],
  ...['A very small elephant', 'Bees', 'Otter', 'A deer at dawn', 'Snail on a skateboard'],
]

export function FieldSection() {
  const [text, setText] = useState('A fox in a raincoat')
  const [mail, setMail] = useState('juno@lunor')
  const [animal, setAnimal] = useState('')
  const [code, setCode] = useState('')
  // Shared by the labelled, the small and the night slider, so dragging one moves all three. The
  // disabled slider stays at its own 30.
  const [strength, setStrength] = useState(55)
  // Undefined until a choice is made, which lets the select show its placeholder.
  const [mood, setMood] = useState<(typeof MOODS)[number]['key']>()
  const [file, setFile] = useState<File>()
  // Lets the visible button start the choice through the handle's select(). The ref is null until
  // FileInput has mounted, hence the optional call. The chosen file comes back through setFile,
  // and its name replaces the button's prompt.
  const fileRef = useRef<FileInputHandle>(null)

  // The night e-mail field has a verifyFn that returns false for any value and is read-only, so
  // its failed state cannot be typed away.
  return (
    <>
      <Sample name="TextInput" layout="stack">
        <TextInput placeholder={i18n.get('Background_Edit_Prompt')} aria-label="Empty" />
        <TextInput value={text} onChange={event => setText(event.target.value)} aria-label="Filled" />
        <TextInput
          value={mail}
          onChange={event => setMail(event.target.value)}
          verifyFn={value => /@.+\../.test(value)}
          verifyText="Add the part after the dot, like .com"
          prefix={<SvgIcon icon="login-email" size={20} />}
          aria-label="E-mail"
        />
        <TextInput value="Pick a photo first" readOnly disabled aria-label="Off" />
      </Sample>
      <Sample name="TagSuggestInput: offers texts above a phone's keyboard" layout="stack">
        <TagSuggestInput value={animal} onChange={setAnimal} tags={ANIMALS} aria-label="Suggestions" />
      </Sample>
      <Sample name="TextInput: sizes" layout="stack">
        {SIZES.map(size => (
          <TextInput key={size} size={size} placeholder={size} aria-label={size} />
        ))}
      </Sample>
      <Sample name="TextArea and ContentEditableInput" layout="stack">
        <TextArea placeholder="Grows with its text" aria-label="Notes" />
        <TextArea value="Off" readOnly disabled aria-label="Off" />
        <ContentEditableInput placeholder="Keeps its height" maxLength={200} aria-label="Prompt" />
      </Sample>
      <Sample name="OtpInput" layout="stack">
        <OtpInput length={6} value={code} onChange={setCode} aria-label="Code" />
      </Sample>
      <Sample name="Slider" layout="stack">
        <Slider
          label={i18n.get('Background_Edit_Intensity')}
          hasOutput
          value={strength}
          onChange={setStrength}
        />
        <Slider aria-label="Off" value={30} onChange={() => {}} disabled />
        <Slider aria-label="Small" value={strength} onChange={setStrength} isSmall />
      </Sample>
      <Sample name="Select" layout="stack">
        <Select label="Mood" options={MOODS} value={mood} onChange={setMood} placeholder="Choose" />
      </Sample>
      <Sample name="FileInput">
        <FileInput ref={fileRef} onChange={setFile}>
          <Button type="secondary" icon="base-upload" onClick={() => fileRef.current?.select()}>
            {file?.name ?? i18n.get('Background_Edit_Upload_Desc')}
          </Button>
        </FileInput>
      </Sample>
      <Sample name="On night" layout="stack" isNight>
        <TextInput placeholder="A fox in a raincoat" aria-label="Night" />
        <TextInput
          value="juno@lunor"
          readOnly
          verifyFn={() => false}
          verifyText="Add the part after the dot, like .com"
          aria-label="Night e-mail"
        />
        <TextInput value="Pick a photo first" readOnly disabled aria-label="Night off" />
        <TextArea placeholder="Grows with its text" aria-label="Night notes" />
        <Slider aria-label="Strength" value={strength} onChange={setStrength} />
      </Sample>
    </>
  )
}
