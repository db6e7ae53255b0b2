import type { Author } from '#/foundation/api/records/people'
import { createLiveRecords, useLiveRecord } from '#/foundation/state/liveRecords'

/** What can change about a person while they are shown. */
export type LivePerson = Pick<Author, 'userId' | 'followType'>

export const livePeople = createLiveRecords({ kind: 'person', getId: ({ userId }: LivePerson) => userId })

/** A person as they are now, whatever list or page their record came with. */
export const usePerson = <Person extends LivePerson | undefined>(person: Person): Person =>
  useLiveRecord(livePeople, person)
