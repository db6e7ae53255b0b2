/*
 * Shows buttons, header, tabs, chips, switches, options and the like heart in their various
 * states. Part of the samples are fixed by props, and the rest run on local state, so a tap
 * changes what is drawn. Several controls share one state value on purpose: operating one shows
 * how the others follow. The state lives in the section and is lost when it unmounts.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Button, type ButtonSize, type ButtonType } from '#/ui-kit/controls/Button'
import { Chip } from '#/ui-kit/controls/Chip'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { Switch } from '#/ui-kit/controls/Switch'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Sample } from './Sample'

/**
 * The ButtonType annotation rejects a misspelt type, but it does not demand completeness: a type
 * added to ButtonType has to be added here by hand to be shown.
 */
const TYPES: ButtonType[] = [
  'primary',
  'secondary',
  'function',
  'outline',
  'ghost',
  'danger',
  'gold',
  'plain',
]
/**
 * Drawn inside a Sample with isNight. 'primary', 'ghost' and 'plain' are in TYPES too, so they can
 * be compared on both backgrounds.
 */
const NIGHT_TYPES: ButtonType[] = ['dark_primary', 'dark_secondary', 'shadow', 'primary', 'ghost', 'plain']
/**
 * Used twice: for buttons with a label, and for icon-only ones, where the size name becomes the
 * aria-label because there is no visible text to name the button.
 */
const SIZES: ButtonSize[] = ['mini', 'small', 'middle', 'large', 'xlarge']
const SHAPES = ['1:1', '3:4', '9:16', '4:3']

export function ButtonSection() {
  // The first button in the busy sample sets this to true, and the disabled button with
  // interactiveDisabled sets it back to false. Without that second handler the first one would
  // stay loading until the section is remounted.
  const [isBusy, setIsBusy] = useState(false)
  // Drives three switches. "Silence" shows the inverse and inverts again on change: at the start
  // isOn is true, so it is unchecked; turning it on passes true, which stores false and turns
  // "Sound" and "Small" off as well.
  const [isOn, setIsOn] = useState(true)
  // Shared by both hearts and the first number: Number(isLiked) adds 0 or 1, so a like moves 842
  // to 843 and a second tap moves it back.
  const [isLiked, setIsLiked] = useState(false)
  // Has to equal the key of one of the tab items below, not its label.
  const [tab, setTab] = useState('apps')
  const [chip, setChip] = useState('All')
  const [shape, setShape] = useState('3:4')
  // One label repeated across the state and icon samples, so the buttons there differ by their
  // props and not by their text.
  const save = i18n.get('Common_Cancel_Action')

  return (
    <>
      <Sample name="Button: types">
        {TYPES.map(type => (
          <Button key={type} type={type}>
            {type}
          </Button>
        ))}
      </Sample>
      <Sample name="Sizes">
        {SIZES.map(size => (
          <Button key={size} size={size} icon="base-download">
            {size}
          </Button>
        ))}
      </Sample>
      <Sample name="Rest, busy, off, off but answering">
        <Button loading={isBusy} onClick={() => setIsBusy(true)}>
          {save}
        </Button>
        <Button loading>{save}</Button>
        <Button disabled>{save}</Button>
        <Button disabled interactiveDisabled onClick={() => setIsBusy(false)}>
          {save}
        </Button>
        <Button type="secondary" loading icon="base-plus">
          {save}
        </Button>
        <Button type="secondary" disabled>
          {save}
        </Button>
      </Sample>
      <Sample name="Icons and full width" layout="stack">
        <Button size="large" block>
          {save} <SvgIcon icon="base-coin" size={20} /> 1
        </Button>
        <Button type="secondary" block icon="base-arrowRight" iconPosition="right">
          {save}
        </Button>
        <div style={{ display: 'flex', gap: 12 }}>
          {SIZES.map(size => (
            <Button key={size} type="function" size={size} icon="base-share" aria-label={size} />
          ))}
        </div>
      </Sample>
      <Sample name="On night" isNight>
        {NIGHT_TYPES.map(type => (
          <Button key={type} type={type} icon="base-download">
            {type}
          </Button>
        ))}
        <Button disabled>off</Button>
      </Sample>
      <Sample name="SquareIconButton">
        <SquareIconButton icon="base-more" aria-label="More" />
        <SquareIconButton icon="base-more" aria-label="More" disabled />
      </Sample>
      <Sample name="Header" layout="frame">
        <Header
          title={i18n.get('Common_NotFound_Title')}
          onBack={() => {}}
          end={
            <>
              <HeaderButton icon="base-search" aria-label="Search" />
              <HeaderButton icon="base-bell" aria-label="Messages" hasDot />
            </>
          }
        />
      </Sample>
      <Sample name="Tabs" layout="stack">
        <Tabs
          items={[
            { key: 'likes', label: i18n.get('Discover_Like_Tab') },
            { key: 'apps', label: 'Apps' },
            { key: 'posts', label: 'Posts', hasDot: true },
            { key: 'drafts', label: 'Drafts' },
          ]}
          activeKey={tab}
          onChange={setTab}
        />
      </Sample>
      <Sample name="Chips, switch, tag">
        {['All', 'Faces', 'Animals'].map(name => (
          <Chip key={name} selected={chip === name} onClick={() => setChip(name)}>
            {name}
          </Chip>
        ))}
        <Chip icon="base-dice">Surprise me</Chip>
        <Switch checked={isOn} onChange={setIsOn} aria-label="Sound" />
        <Switch checked={!isOn} onChange={isOff => setIsOn(!isOff)} aria-label="Silence" />
        <Switch checked disabled aria-label="Off" />
        <Switch isSmall checked={isOn} onChange={setIsOn} aria-label="Small" />
        <Tag>New</Tag>
      </Sample>
      <Sample name="OptionItem">
        {SHAPES.map(option => (
          <OptionItem
            key={option}
            option={option}
            selected={option === shape}
            renderOption={name => name}
            onClick={() => setShape(option)}
          />
        ))}
      </Sample>
      <Sample name="LikeHeart, CompactNumber">
        <button type="button" onClick={() => setIsLiked(!isLiked)} aria-label="Like" style={{ padding: 10 }}>
          <LikeHeart isLiked={isLiked} size={32} />
        </button>
        <LikeHeart isLiked={isLiked} size={24} />
        <CompactNumber num={842 + Number(isLiked)} />
        <CompactNumber num={1249} />
        <CompactNumber num={3_400_000} hasPlusSign />
      </Sample>
    </>
  )
}
