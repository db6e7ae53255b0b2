/** What the recommendations learn from. */
export interface BigDataEvents {
  /**
   * Close to `image_download` in GenerationEvents, but `type` is required here and `location` is
   * optional.
   */
  result_download: {
    type: string
    image_id: string
    post_id?: string
    tag_id?: string
    app_id?: string
    is_with_watermark: boolean
    origin?: string
    ability_name?: string
    user_scene?: string
    location?: string
    trace_info?: string
    location1?: string
    location2?: string
    chatbot_id?: string
  }
  app_detail_page_leave: {
    app_id: string
    /**
     * A number, whereas `leave` in LoggerEvents takes its `start_time` as text.
     */
    start_time: number
    active_time: number
    ability_name: string
    user_scene?: string
  }
}
