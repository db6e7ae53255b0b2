/*
 * Answers the addresses of articles, topics, guides and the contest with complete HTML pages. Each
 * handler finds its entry in the catalogue, shapes it into an `Article` and hands it to
 * `drawPage`, which adds the cards of the apps it names. A name that is not found goes on to the
 * next handler, so whatever is registered later can still answer it. Articles and guides are
 * picked up once, at registration, while topics and apps are read anew for each request.
 */
import type { Express, Request } from 'express'
import { urlNameOf } from '../api/articles'
import type { Platform } from '../Platform'
import { showApplication } from '../show/showApp'
import { escapeText } from '../util/escapeText'
import { readBrandFile, readStyles } from '../workbench/drawPage'

/** What stands around an article, in its language. */
const WORDS: Record<string, { back: string; create: string }> = {
  en: { back: 'All articles', create: 'Create' },
  de: { back: 'Alle Artikel', create: 'Erstellen' },
  ja: { back: '記事一覧', create: '作成' },
  zh: { back: '全部文章', create: '创作' },
}
const ARROW =
  '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true"><path d="m15 5-7 7 7 7"/></svg>'

/**
 * `apps` holds short ids, and a line of `body` that begins with "## " becomes a heading. Without
 * `by` the page has no author line, and without `lang` it is English.
 */
type Article = {
  title: string
  intro: string
  image: string
  body: string[]
  apps: string[]
  by?: string
  lang?: string
}

/**
 * The contest page's intro says "three" in words, so change both together.
 */
const PLACES = 3

/** The pages to which the client leads people: articles, topics, guides for creators, and who won their contest. */
export function serveArticles(app: Express, platform: Platform) {
  const { articles, guides } = platform.catalogue.articles
  app.get('/blog/:name.html', (request, response, next) => {
    const article = articles.find(({ urlName }) => urlName === request.params.name)
    if (!article) return next()
    // Gives the best match of the three, or false if the reader accepts none of them. A reader of
    // Japanese whose article has no `ja` text gets "en" below, so that the words around it match
    // its language.
    const language = request.acceptsLanguages('en', 'ja', 'de')
    const translated = language === 'ja' || language === 'de' ? article[language] : undefined
    const lang = translated && language ? language : 'en'
    const image = `/assets/world/articles/${article.id}.jpg`
    const by = platform.findUser(article.userId)?.name
    // `apps` comes from the article itself, whichever text is shown; what follows the spread wins
    // over it.
    response.send(drawPage(platform, { ...(translated ?? article), image, apps: article.apps, by, lang }))
  })
  app.get('/topic/:name.html', (request: Request<{ name: string }>, response, next) => {
    // The address is derived from the topic's name, so renaming a topic moves its page.
    const topic = platform.catalogue.labels.topics.find(({ name }) => urlNameOf(name) === request.params.name)
    if (!topic) return next()
    const { id, name, description, apps } = topic
    const image = `/assets/world/topics/${id}.jpg`
    response.send(drawPage(platform, { title: name, intro: description, image, body: [], apps }))
  })
  // The client puts its language in front of these.
  app.get(/^(?:\/[\w-]+)?\/platform\/guides\/(\w+)(\.zh)?$/, (request, response, next) => {
    // The language in front is not captured: "/de/platform/guides/start.zh" gives "start" and
    // ".zh".
    const guide = guides.find(({ urlName }) => urlName === request.params[0])
    if (!guide) return next()
    const text = request.params[1] ? guide.zh : guide
    const image = `/assets/world/articles/${guide.image}.jpg`
    const lang = request.params[1] ? 'zh' : 'en'
    response.send(drawPage(platform, { ...text, image, apps: guide.apps, lang }))
  })
  app.get(/^(\/[\w-]+)?\/platform\/contest$/, (_request, response) => {
    const [topic] = platform.catalogue.labels.topics
    const image = `/assets/world/topics/${topic.id}.jpg`
    const apps = platform.catalogue.labels.selected.slice(0, PLACES)
    response.send(
      drawPage(platform, { title: 'Creator contest', intro: 'The three winners:', image, body: [], apps }),
    )
  })
}

function drawPage(platform: Platform, { title, intro, image, body, apps, by, lang = 'en' }: Article): string {
  const { back, create } = WORDS[lang]
  const paragraphs = body.map(text => {
    return text.startsWith('## ') ? `<h2>${escapeText(text.slice(3))}</h2>` : `<p>${escapeText(text)}</p>`
  })
  // Short ids that no app has are passed over, and the cards follow the order of the world's apps.
  const cards = Object.values(platform.world.apps)
    .filter(({ shortId }) => apps.includes(shortId))
    .map(app => {
      // Shown as to a stranger, since only the cover is needed. Its path has no leading slash,
      // which is why the markup adds one.
      const { coverImage } = showApplication(platform, app, undefined)
      const cover = coverImage?.cover ?? coverImage?.image ?? ''
      return `<li><a class="app" href="/${app.shortId}"><img src="/${escapeText(cover)}" alt="">
<span>${escapeText(app.name)}<small>${escapeText(app.summary)}</small></span><b>${create}</b></a></li>`
    })
  return `<!doctype html><html lang="${lang}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeText(title)}</title><link rel="icon" href="/assets/brand/favicon.svg"><style>${readStyles('articles')}</style></head>
<body><header><a href="/blog">${ARROW}${back}</a><a href="/"><img src="/assets/brand/logo.svg" alt="${escapeText(readBrandFile().name)}"></a></header>
<main><h1>${escapeText(title)}</h1>${by ? `<p class="by">${escapeText(by)}</p>` : ''}<p class="intro">${escapeText(intro)}</p>
<img class="picture" src="${image}" alt="">${paragraphs.join('\n')}<ul>${cards.join('')}</ul></main></body></html>`
}
