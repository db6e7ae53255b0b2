// @vitest-environment happy-dom
import { act } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { requestCache } from '#/foundation/net/requestCache'
import { renderHook } from '#/foundation/renderView.fixture'
import { changeClock } from './changeClock'
import { currentUser } from './currentUser'
import { createLiveRecords, forgetChanges, useMatching } from './liveRecords'

/**
 * Plays the server and the user for `createLiveRecords`: songs are fetched with a date, changed,
 * and read again through `songs`, which lays over them the changes that are newer. The fetched
 * objects themselves stay as they were, so a test can read the same one before and after an
 * answer. All tests share one store of changes, which is emptied after each of them.
 */
interface Song {
  id: string
  isLiked: boolean
  likes: number
  plays?: number
}

const songs = createLiveRecords({
  kind: 'song',
  getId: ({ id }: Song) => id,
  totals: { isLiked: 'likes' },
})

/** A record as the server sends it when it is asked now. */
function fetchSong(song: Partial<Song> = {}): Song {
  const answer = { data: { list: [{ id: 'a', isLiked: false, likes: 3, plays: 5, ...song }] } }
  // Without its date, a record couldn't be told from one that was sent before a change. Reading
  // compares the two times and leaves out changes that the record already contains.
  changeClock.date(answer, changeClock.now())
  return answer.data.list[0]
}

/** Likes a song; the server answers when it is told to. */
function like(song: Song, isLiked = true) {
  // `change` runs without a pause as far as `send`, so when `like` returns, the song shows as
  // liked and `answer` has been replaced by the one that settles the request.
  const server = { answer: (_code: number) => {} }
  const isAccepted = songs.change(song, 'isLiked', isLiked, () => {
    return new Promise(resolve => {
      server.answer = code => resolve({ code, msg: 'No', msg_cn: '', key: null, data: null })
    })
  })
  return { isAccepted, answer: (code: number) => server.answer(code) }
}

const clearCache = vi.spyOn(requestCache, 'clear')
// Each accepted change clears the request cache. The reset drops the calls counted so far, and the
// mock then gets its resolved promise again.
beforeEach(() => clearCache.mockReset().mockResolvedValue())
afterEach(() => {
  forgetChanges()
  currentUser.id = ''
})

test('a like shows on all records of the song, and on later ones only as the server sends them', async () => {
  const [one, other] = [fetchSong(), fetchSong({ likes: 2 })]
  const { isAccepted, answer } = like(one)
  // These are fetched while the like is unanswered, which counts as later than any date. The first
  // goes from 3 to 4; the second is liked already, so its 4 isn't counted up to 5.
  const meanwhile = [fetchSong(), fetchSong({ isLiked: true, likes: 4 })]
  const show = () => [one, other, ...meanwhile].map(song => songs.read(song).likes)
  expect(show()).toEqual([4, 3, 4, 4])
  answer(0)
  await expect(isAccepted).resolves.toBe(true)
  expect(show()).toEqual([4, 3, 4, 4])
  expect(clearCache).toHaveBeenCalled()

  // Taken back on another device.
  expect(songs.read(fetchSong())).toMatchObject({ isLiked: false, likes: 3 })
  expect(songs.read(fetchSong({ id: 'b' }))).toMatchObject({ isLiked: false, likes: 3 })
})

test('a like that is refused goes back everywhere, also where its record was handed on', async () => {
  const song = fetchSong()
  const { isAccepted, answer } = like(song)
  const handedOn = songs.read(song)
  // The copy is liked already, so reading it again leaves the total at 4. After the refusal the
  // field turns false on the copy, which takes 1 off its 4, while the original, still unliked,
  // stays at 3.
  expect(songs.read(handedOn)).toMatchObject({ isLiked: true, likes: 4 })
  answer(5)
  await expect(isAccepted).resolves.toBe(false)
  for (const each of [song, handedOn]) expect(songs.read(each)).toMatchObject({ isLiked: false, likes: 3 })
})

test('a list of what is liked loses a record with its heart, and has it back if that is refused', async () => {
  const liked = ['a', 'b'].map(id => fetchSong({ id, isLiked: true }))
  const { read } = await renderHook(() => useMatching(songs, liked, ({ isLiked }) => isLiked))
  // `like` returns its promise inside an object, so `act` doesn't wait for the answer, which comes
  // further down.
  const server = await act(async () => like(liked[0], false))
  expect(read()).toEqual([liked[1]])
  await act(async () => server.answer(5))
  expect(read()).toEqual(liked)
})

test('what is counted adds up, once for each record', () => {
  const song = fetchSong()
  songs.add('a', { plays: 1 })
  songs.add('a', { plays: 2 })
  const handedOn = songs.read(song)
  // 5 plays and the counted 1 and 2 make 8. The copy carries the date of the last count, so a
  // second reading adds nothing.
  expect([handedOn, songs.read(handedOn)].map(({ plays }) => plays)).toEqual([8, 8])
  expect(songs.read(fetchSong({ plays: 8 })).plays).toBe(8)
  expect(songs.read(fetchSong({ plays: undefined })).plays).toBeUndefined()
  songs.add('a', { plays: 1 })
  // The original gets all three counts, 5 + 1 + 2 + 1, the copy just the new one, 8 + 1.
  expect([song, handedOn].map(each => songs.read(each).plays)).toEqual([9, 9])
  songs.set('a', { plays: 0 })
  expect(songs.read(song).plays).toBe(0)
})

test('what is gone leaves the lists', () => {
  const list = [fetchSong({ id: 'c' }), fetchSong()]
  // `forgetChanges` leaves removed ids in place, so this one stays gone for the tests that follow.
  // That is why it isn't 'a'.
  songs.remove('c')
  expect(songs.readAll(list)).toEqual([list[1]])
})

test('nothing is left to the next user, not even what the server accepts late', async () => {
  currentUser.id = 'ann'
  const song = fetchSong()
  songs.add('a', { plays: 1 })
  const { isAccepted, answer } = like(song)
  currentUser.id = 'ben'
  forgetChanges()
  answer(0)
  await expect(isAccepted).resolves.toBe(false)
  // `toBe` holds because a record without newer changes is handed back itself, not as a copy.
  expect(songs.read(song)).toBe(song)
})
