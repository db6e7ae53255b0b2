/** The longest text of a post or a comment, in characters. */
export const POST_CONTENT_MAX_LENGTH = 500
