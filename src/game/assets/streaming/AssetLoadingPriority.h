#pragma once

namespace lumaro {

// Bundles with a larger number are downloaded first. If the numbers are equal, the newest request comes first.
struct AssetLoadingPriority {
  static constexpr int AUDIO_SELECTED_DOWNLOAD_PRIORITY = 3000;
  static constexpr int ARTWORK_FOR_FTUE_SONG_PRIORITY = 2100;
  static constexpr int AUDIO_FOR_FTUE_SONG_PRIORITY = 2000;
  static constexpr int ARTWORK_FOR_SELECTED_DOWNLOAD_PRIORITY = 1900;
  static constexpr int GACHA_BOX_DECAL_SHOWING_PRIORITY = 1775;
  static constexpr int SHOP_IMAGE_SELECTED_PRIORITY = 1750;
  static constexpr int SEASON_THEME_PRIORITY = 1700;
  static constexpr int CALLING_CARD_PRIORITY = 1600;
  static constexpr int EMOJI_PRIORITY = 1500;
  static constexpr int DEFAULT_IMAGE_LOADING_PRIORITY = 1400;
  static constexpr int ARTWORK_FOR_SHOWING_DOWNLOAD_PRIORITY = 1300;
  static constexpr int SHOP_IMAGE_ACTIVE_BACKGROUND_PRIORITY = 1250;
  static constexpr int SHOP_IMAGE_FUTURE_BACKGROUND_PRIORITY = 1225;
  static constexpr int ARTWORK_FOR_UNLOCKED_DOWNLOAD_PRIORITY = 1200;
  static constexpr int AUDIO_UNLOCKED_DOWNLOAD_PRIORITY = 1100;
  static constexpr int ARTWORK_FOR_SHOP_PRIMARY_DOWNLOAD_PRIORITY = 1000;
  static constexpr int ARTWORK_FOR_NEXT_BOX_DOWNLOAD_PRIORITY = 900;
  static constexpr int AUDIO_FOR_SHOP_PRIMARY_DOWNLOAD_PRIORITY = 800;
  static constexpr int ARTWORK_FOR_SEASON_SONG_PRIORITY = 700;
  static constexpr int ARTWORK_FOR_EVENT_SONG_PRIORITY = 600;
  static constexpr int SONG_UNLOCKED_PROMO_ARTWORK_DOWNLOAD_PRIORITY = 500;
  static constexpr int ARTWORK_FOR_SHOP_SECONDARY_DOWNLOAD_PRIORITY = 600;
  static constexpr int AUDIO_FOR_SHOP_SECONDARY_DOWNLOAD_PRIORITY = 500;
  static constexpr int AUDIO_FOR_PREVIOUSLY_PREVIEWED = 400;
  static constexpr int ARTWORK_FOR_LOCKED_DOWNLOAD_PRIORITY = 300;
  static constexpr int AUDIO_FOR_NEXT_BOX_DOWNLOAD_PRIORITY = 200;
  static constexpr int AUDIO_FOR_SEASON_SONG_PRIORITY = 100;
  static constexpr int AUDIO_FOR_EVENT_SONG_PRIORITY = 90;
  static constexpr int AUDIO_FOR_EVENT_REWARD_SONG_PRIORITY = 85;
};

}  // namespace lumaro
