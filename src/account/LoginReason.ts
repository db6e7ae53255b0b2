/** What asked for the login, as events name it; a tab asks with its key and "_click". */
export type LoginReason =
  | 'create_click'
  | 'like_click'
  | 'profile_click'
  | 'follow_button_click'
  | 'videocard_click'
  | 'postcard_click'
  | 'search_click'
  | 'upload_button_click'
  | 'custom_upload_click'
  | 'image_download_click'
  | 'post_download_click'
  | 'checkin_now'
  | 'api_page'
  | 'creator_list_view'
  | 'tourist_subscribe'
  | 'none'
  | `${string}_click`
