#pragma once
#include "core/math/Color.h"
#include "core/math/Vec.h"
#include "model/config/game.fwd.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

enum class eTrackSkinSideAccessory { None, TrackEQ, Fire };
enum class eTrackSkinPerfectTextType { None, Embossed, Tintable };
enum class eTrackSkinBackgroundType { Texture, Gradient };

// Settings of a track skin that content stores as pairs of key and value. Each function returns the default when the
// skin is null or lacks the key.
struct TrackSkinExtensions {
  using TrackSkin = liveopstrackskinconfig::LiveOpsTrackSkinTemplate;
  using Extension = liveopstrackskinconfig::LiveOpsTrackSkinExtensionTemplate;
  static constexpr std::string_view
      TRACK_SIDE_ACCESSORY_EXTENSION_KEY = "TrackSideAccessory",
      PERFECT_TEXT_TYPE_EXTENSION_KEY = "PerfectTextType", BACKGROUND_TYPE_EXTENSION_KEY = "BackgroundType",
      TRACK_VFX_GLOW_ENABLED_KEY = "TrackVfxGlowEnabled", STAGE_LIGHTING_ENABLED_KEY = "StageLightingEnabled",
      STREAK_DATA_OVERRIDES_KEY = "StreakDataOverrides";

  static eTrackSkinSideAccessory GetTrackSkinSideAccessory(const TrackSkin* skin);
  // Returns null for a skin without an accessory.
  static assets::EngineAsset* GetTrackSkinSideAccessoryAsset(
      const TrackSkin* skin, const config::GameConfig& gameConfig);
  static bool IsTrackVFXRequired(const TrackSkin* skin) {
    return GetTrackSkinSideAccessory(skin) != eTrackSkinSideAccessory::Fire;
  }
  static eTrackSkinPerfectTextType GetPerfectTextType(const TrackSkin* skin);
  static eTrackSkinBackgroundType GetBackgroundType(const TrackSkin* skin);
  static bool GetTrackVFXGlowEnabled(const TrackSkin* skin) {
    return GetExtensionBool(skin, TRACK_VFX_GLOW_ENABLED_KEY, /*fallback=*/true);
  }
  static bool GetStageLightingEnabled(const TrackSkin* skin) {
    return GetExtensionBool(skin, STAGE_LIGHTING_ENABLED_KEY, /*fallback=*/true);
  }
  static std::vector<Color> GetStreakDataColorOverrides(const TrackSkin* skin) {
    return GetExtensionColors(skin, STREAK_DATA_OVERRIDES_KEY);
  }
  static bool GetStreakDataColorUseForAllStreaks(const TrackSkin* skin) {
    return GetExtensionBool(skin, STREAK_DATA_OVERRIDES_KEY, /*fallback=*/true);
  }
  static Vec3 TopCircleScale(const TrackSkin* skin);

  // Returns the first extension with this key.
  static const Extension* GetExtension(const TrackSkin* skin, std::string_view key);
  static bool GetExtensionBool(const TrackSkin* skin, std::string_view key, bool fallback, std::size_t index = 0);
  static std::string_view GetExtensionString(
      const TrackSkin* skin, std::string_view key, std::size_t index = 0, std::string_view fallback = {});
  static std::vector<Color> GetExtensionColors(
      const TrackSkin* skin, std::string_view key, std::vector<Color> fallback = {});

  // These functions add the extension when the skin lacks it.
  static void SetExtensionBool(TrackSkin& skin, std::string_view key, bool value);
  static void SetExtensionString(TrackSkin& skin, std::string_view key, std::string_view value);
  static void SetExtensionColors(TrackSkin& skin, std::string_view key, std::span<const Color> colors);
};

}  // namespace lumaro
