/** Groups of tab pages; the text is the stored name. */
export enum PageGroup {
  Home = 'Home',
  Discover = 'Discover',
  Inspired = 'Inspired',
  Message = 'Message',
  Profile = 'Profile',
  Profile_Liked = 'Profile_Liked',
}

/** Leaf tab pages; the text is the stored name. */
export enum PageKey {
  Like = 'Like_Page',
  Follow = 'Follow_Page',
  Explore = 'Explore_Page',
  Post = 'Post_Page',
  Topic = 'Topic_Page',
  Message_New = 'Message_New_Page',
  Message_More = 'Message_More_Page',
  Profile_Post = 'Profile_Post_Page',
  Profile_App = 'Profile_App_Page',
  Profile_Liked_Post = 'Profile_Liked_Post_Page',
  Profile_Liked_App = 'Profile_Liked_App_Page',
  Draft = 'Draft_Page',
  Home_Page = 'Home_Page',
  Studio = 'Studio',
}
