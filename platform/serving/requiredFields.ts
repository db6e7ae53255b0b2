/**
 * What a request must carry, by its address. `name=value` allows nothing else, and `?name` stands in the query beside
 * the body.
 */
const REQUIRED_FIELDS: Record<string, string> = {
  // chat
  'POST /api/ai-hub-server/chatbot/info': 'urlName',
  'POST /api/ai-hub-server/conversation': 'type chatbotId name avatar content background',
  'GET /api/ai-hub-server/conversation/history': 'conversationId',
  'POST /api/ai-hub-server/conversation/images/generate': 'req avatarUrl conversationId',
  'POST /api/ai-hub-server/conversation/images/re-generate': 'msgId conversationId',

  // commerce
  'POST /api/assets/integral/v1/user/cashier': 'productId lineItem onerwayParam',
  'POST /api/assets/integral/v1/user/subscription/upgrade-immediately': 'productId lineItem onerwayParam',
  'PATCH /api/assets/integral/v1/user/subscription': 'operate=cancel',
  'POST /api/assets/third/v1/verify/receipt': 'receipt',
  'POST /api/market-server/reward/v1/obtain': 'businessCode',
  'GET /api/resources/v2/product': 'appOrigin',
  'POST /api/resources/v1/config/result': 'scene=TaskWaitLimit',

  // files
  'POST /api/common/v1/upload/check': 'md5',
  'POST /api/common/v1/upload/images': 'type',
  'POST /api/common/v1/upload/image-async': 'asyncId type=305 md5',
  'POST /api/resources/v1/images/annotate': 'path imageUrl',
  'POST /api/resources/v1/images/recent/delete': 'recentIds',

  // apps and feeds
  'GET /api/community/v1/incentives/rank-table': 'rankType dateRangeType pageSize',
  'POST /api/community/v1/publications/batch': 'shortIdList',
  'GET /api/community/v1/publications/creations': 'pubIdList',
  'GET /api/community/v1/publications/favorite': 'userId',
  'POST /api/community/v1/publications/:id/favorite': '?addition',
  'PATCH /api/community/v1/publications/:id/update-visibility': '?visibility',
  'GET /api/community/v2/publications/labels': 'type',
  'POST /api/community/v2/search': 'query tabType sortType',
  'GET /api/resources/v1/capability/banners/list': 'bannerType',
  'POST /api/resources/v1/capability/banners/list-with-apps': 'shortIdList bannerType=3 pageSize',
  'GET /api/resources/v1/capability/collection/list': 'countryValue',
  'GET /api/resources/v1/capability/collection/list/persona': 'personaId countryValue',
  'GET /api/resources/v1/user-scene': 'scene',
  'GET /api/resources/v1/user-scene/random': 'scene',
  'GET /api/resources/v2/vavuze': 'productId pageId',

  // runs and results
  'POST /api/resources/v1/images/generate': 'appId versionId newDag=true',
  'POST /api/resources/v1/images/test': 'appId versionId newDag=true',
  'POST /api/resources/v1/images/optimize': 'imageId async=true newDag=true',
  'POST /api/resources/v1/images/test/optimize': 'imageId async=true newDag=true',
  'POST /api/resources/v1/images/retry': 'traceId',
  'POST /api/resources/v1/images/atomic-power/generate': 'typeName',
  'POST /api/resources/v1/images/:id/composite-generate': 'md5 width height',
  'POST /api/resources/v1/images/delete': 'imageIds',
  'POST /api/resources/v1/images/download/calTotal': 'imageId',
  'GET /api/resources/v1/images/home': 'userId',
  'GET /api/resources/v1/images/like': 'userId',
  'POST /api/resources/v1/images/:id/like': '?addition',
  'GET /api/resources/v2/images/generate-similar-style-recommend': 'appId',
  'PATCH /api/resources/v1/task/task-pend/batchToRead': 'taskIds',
  'POST /api/resources/v1/task/task-pend/delete': 'taskIds',
  'GET /api/resources/v1/template/batch': 'ids',
  'POST /api/resources/v1/template': 'md5 coverUrl',
  'POST /api/resources/v1/template/check': 'md5',
  'POST /api/resources/v1/template/generate': 'templateId images',

  // people
  'POST /api/interaction/v1/comment/create': 'objId objType content',
  'GET /api/interaction/v1/comment/list': 'objType objId',
  'GET /api/interaction/v1/comment/reply/list': 'rootId',
  'POST /api/interaction/v1/comment/:id/like': 'addition',
  'POST /api/interaction/v1/follow/:userId': 'addition',
  'GET /api/interaction/v1/follow/:userId/list': 'type',
  'GET /api/interaction/v1/message/list': 'type',
  'POST /api/interaction/v1/message/read': 'ids',
  'POST /api/message/push/bind': 'clientId language userId',
  'POST /api/resources/v1/negative-feedback/save': 'type resourceId authorId feedbackType appOrigin=20001',
  'POST /api/resources/v1/posts/create': 'resources topicIds',
  'GET /api/resources/v1/posts/home': 'userId',
  'GET /api/resources/v1/posts/like': 'userId',
  'GET /api/resources/v1/posts/list': 'sortType',
  'POST /api/resources/v1/posts/:id/like': 'addition userId',
  'POST /api/resources/v1/posts/:id/share': 'userId',
  'POST /api/resources/v1/subject/imageIds': 'imageIdList',
  'GET /api/resources/v1/short': 'type=SHARE_TOKEN shortCode',
  'POST /api/resources/v1/short/mapping': 'type=SHARE_TOKEN originCode',

  // builders
  'POST /api/resources/v1/applications': 'type version=2',
  'PATCH /api/resources/v1/applications': 'appId name',
  'GET /api/resources/v2/applications/home': 'userId',
  'GET /api/resources/v1/applications/pins': 'userId',
  'POST /api/resources/v2/applications/:appId/publish': 'appId imageId themeColor publishPost',
  'POST /api/resources/v1/canvas-templates': 'name content size',
  'POST /api/resources/v1/canvas-templates/:id/favorite': '?addition',
  'POST /api/resources/v2/styles/:id/favorite': '?addition',
  'POST /api/resources/v1/llm/translate': 'type resource',

  // accounts
  'POST /api/user/v1/accounts/email': 'email password code',
  'POST /api/user/v1/accounts/email/login': 'email password',
  'POST /api/user/v1/accounts/facebook/login': 'credential',
  'POST /api/user/v1/accounts/google/login': 'credential',
  'POST /api/user/v1/accounts/phone/login': 'phone code',
  'POST /api/user/v1/accounts/tourist/login': 'deviceId',
  'POST /api/user/v1/accounts/verification-codes/email': 'usage email',
  'POST /api/user/v1/accounts/verification-codes/phone': 'usage=register_and_login phone',
  'PATCH /api/user/v1/password': 'type=email email code password',
}

/**
 * One entry of the table, taken apart. `value` is missing where any value will do, and otherwise
 * it is text: `newDag=true` gives the string "true" and `version=2` the string "2". Whoever
 * compares it with a parsed JSON body has to reckon with booleans and numbers there.
 */
export type RequiredField = { name: string; value?: string; isInQuery: boolean }

/**
 * Expects the route's pattern, not the address that was requested: the lookup is an exact match,
 * so `/api/resources/v1/images/:id/like` is found and the same path with a real id in it is not.
 * The parameter's name counts too, as in `:appId` and `:userId`, so renaming one in a route means
 * renaming it in the table. The method may come in either case.
 */
export function requiredFields(method: string, path: string): RequiredField[] {
  // An address that is not in the table yields an empty list, which means that nothing is
  // required. Leave such an address out instead of listing it with an empty text: splitting that
  // gives one field with an empty name. Two spaces in a row would do the same. The space between
  // method and path also keeps a key from ever matching a name that plain objects inherit.
  const fields = REQUIRED_FIELDS[`${method.toUpperCase()} ${path}`]?.split(' ') ?? []
  // Builds new objects at each call, in the order of the table, so a caller can change its list
  // without touching the table.
  return fields.map(field => {
    // Without "=" the split has one part, and `value` stays undefined: `?addition` gives
    // "addition" and no value, while `operate=cancel` gives "operate" and "cancel". The notation
    // has its limits: a value can hold neither a space, which ends the field, nor a second "=",
    // behind which everything is dropped.
    const [name, value] = field.replace('?', '').split('=')
    // Asks the raw field, because `name` has already lost its mark. So `?visibility` becomes the
    // name "visibility" with `isInQuery` true, and `type=305` becomes "type" with the value "305"
    // and false. False does not mean that the field stands in the body: the GET entries carry no
    // mark either, so the method has to be considered as well.
    return { name, value, isInQuery: field.startsWith('?') }
  })
}
