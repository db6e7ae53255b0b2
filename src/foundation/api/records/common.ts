// Texts, envelope and paging of the records that the server and the client exchange. They are declared once for both.
// Fields without `?` are always sent; unknown extra fields pass through.

export type Id = string // 19 digits: every stored record
type IdOf<Thing> = string & { readonly of?: Thing } // taken from any text, but not from the id of another thing
export type PublicationId = IdOf<'publication'> // an app as it is published, with its likes and counts
export type ApplicationId = IdOf<'application'> // the app behind it ("resource"), with its form and versions
export type UserId = IdOf<'user'>
export type PostId = IdOf<'post'>
export type TaskId = IdOf<'task'>
export type ShortId = string // 4-6 of a-z 0-9, one digit at least: apps, images, posts
export type TraceId = string // one run; also the id of its room
export type Json<_T> = string // JSON text of _T
export type Ms = number // epoch
export type DateText = string // "YYYY-MM-DD HH:mm:ss", wall clock of UTC+8
export type Day = string // "YYYY-MM-DD"
export type FileName = string
export type Folder = string // below the static base: no "/" in front, "/" at the end
export type Path = string // folder and file below the static base, no "/" in front
export type RootPath = string // the same with "/" in front
export type SizeTag = string // holds "size:W*H"
export type Origin = string // "100000" this build, "40000" web plans, "50000" API plans
export type ApiResponse<T = null> = { code: number; msg: string; msg_cn: string; key: null; data: T }
export type PageInfo = {
  lastValue: string
  hasMore: boolean
  pageSize: number
  pageNum?: number
  total?: number
  firstValue?: string
  dataSourceCode?: string
} // newest item (follow feed); source of the page (scenes)
export type ListPage<T> = { list: T[]; page: PageInfo }
export type PageQuery = { pageSize?: number; pageNum?: number; lastValue?: string }
