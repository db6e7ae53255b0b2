const SCHEMES = ['http', 'https']
const DOMAINS = ['com', 'cn', 'gov', 'edu', 'org', 'net', 'io', 'ai', 'app']

export const BLANK_TEXT_PATTERN = /^\s*$/

/** An address with its scheme, or anything that ends in a well-known domain. Not safe to link to as it is. */
export const LINK_PATTERN = new RegExp(`(?:${SCHEMES.join('|')})://\\S+|\\S+\\.(?:${DOMAINS.join('|')})\\b`)
