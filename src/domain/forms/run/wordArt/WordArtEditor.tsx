import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { WordArtCanvas } from '#/domain/forms/model/wordArt/WordArtCanvas'
import {
  changeWordArt,
  fitWordArt,
  readWordArt,
  type WordArtData,
} from '#/domain/forms/model/wordArt/wordArtData'
import { loadWordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'
import { ratioToArea } from '#/domain/forms/model/wordArt/wordArtGeometry'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './WordArt.module.css'
import { WordArtFontPicker } from './WordArtFontPicker'

export type WordArtAnswer = Pick<FormItemOf<'wordArt'>, 'canvasInfo' | 'text' | 'family'>

interface WordArtEditorProps {
  /** What the text is for. */
  title: string
  /** The stored drawing, and the text to begin with when there is none. */
  canvasInfo: string
  text: string
  /** Shape of the result, "3:4". */
  renderRatio: string
  handleChangeNode: (change: WordArtAnswer) => void
}

/** A text that is typed, moved, turned and resized, as it will stand in the picture. */
export function WordArtEditor({
  title,
  canvasInfo,
  text,
  renderRatio,
  handleChangeNode,
}: WordArtEditorProps) {
  const canvasRef = useRef<HTMLCanvasElement>(null)
  const editRef = useRef<HTMLButtonElement>(null)
  const artRef = useRef<WordArtCanvas>(undefined)
  const savedInfo = useRef(canvasInfo)
  const [isPressed, setIsPressed] = useState(false)
  const [isLoading, setIsLoading] = useState(false)
  const { fontFamily, text: word } = readWordArt(canvasInfo, text)

  function save(data: WordArtData) {
    savedInfo.current = JSON.stringify(data)
    handleChangeNode({ canvasInfo: savedInfo.current, text: data.text, family: data.fontFamily })
  }
  const saveDrawing = useEffectEvent(save)

  const start = useEffectEvent((canvas: HTMLCanvasElement) => {
    const art = new WordArtCanvas(canvas, {
      data: readWordArt(canvasInfo, text),
      area: ratioToArea(renderRatio),
      onChange: data => saveDrawing(data),
      onPress: setIsPressed,
    })
    // The run takes what is shown, also when nobody touches it.
    if (!canvasInfo) saveDrawing(art.data)
    return art
  })
  useEffect(() => {
    if (!canvasRef.current) return
    const art = start(canvasRef.current)
    artRef.current = art
    return () => art.free()
  }, [])

  useEffect(() => artRef.current?.setArea(ratioToArea(renderRatio)), [renderRatio])

  const followStored = useEffectEvent(() => {
    if (canvasInfo && canvasInfo !== savedInfo.current) artRef.current?.change(readWordArt(canvasInfo, text))
  })
  useEffect(() => followStored(), [canvasInfo])

  async function changeFont(family: string) {
    const art = artRef.current
    if (!art) return
    setIsLoading(true)
    await loadWordArtFont(family)
    setIsLoading(false)
    if (artRef.current !== art) return
    // A wider font would push letters out of the picture, and the handles with them.
    art.change(fitWordArt(changeWordArt(art.data, { fontFamily: family }), ratioToArea(renderRatio)))
    save(art.data)
  }

  return (
    <div className={styles.editor}>
      <div className={styles.mat}>
        <div className={styles.frame}>
          <canvas ref={canvasRef} id="mainCanvas" className={styles.canvas} aria-hidden />
          {/* For keys and screen readers. Fingers go through it, to the drawing. */}
          <button
            ref={editRef}
            type="button"
            className={styles.edit}
            aria-label={`${title}: ${word}`}
            onClick={() => artRef.current?.edit(() => editRef.current?.focus())}
          />
          {isLoading && (
            <span className={styles.loading}>
              <Spinner size={28} />
            </span>
          )}
        </div>
      </div>
      <WordArtFontPicker selectedFont={fontFamily} hide={isPressed} onSelect={changeFont} />
    </div>
  )
}
