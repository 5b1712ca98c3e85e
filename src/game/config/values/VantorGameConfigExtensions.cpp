/*
 * Looks up single settings of the game's configuration by fixed keys. GetExtensionTemplate finds
 * the entry, and GetString, GetFloat or GetEngineAsset takes one field from it. Both steps accept
 * null, so they can be chained without checks, and a missing configuration gives the same result
 * as a missing key. Enumerations take the text from GetString through EnumFromContent and add
 * their own default.
 */
#include "game/config/values/VantorGameConfigExtensions.h"

namespace lumaro {

using config::ExtensionTemplate;
using config::GameConfig;
using Extensions = VantorGameConfigExtensions;

const ExtensionTemplate* Extensions::GetExtensionTemplate(const GameConfig* gameConfig, std::string_view key) {
  return gameConfig ? gameConfig->GetExtensionById(key) : nullptr;
}

std::string_view Extensions::GetString(const ExtensionTemplate* extension) {
  // The view points into the entry's own string, so it must not outlive the configuration.
  return extension ? std::string_view(extension->valueString) : std::string_view();
}
std::optional<float> Extensions::GetFloat(const ExtensionTemplate* extension) {
  // An empty optional means that the entry is missing, which differs from an entry whose value is
  // 0.
  return extension ? std::optional(extension->valueFloat) : std::nullopt;
}
assets::EngineAsset* Extensions::GetEngineAsset(const ExtensionTemplate* extension) {
  return extension ? extension->valueEngineAsset() : nullptr;
}

std::string_view Extensions::GetAppleMusicPlaylistNameId(const GameConfig* gameConfig) {
  return GetString(GetExtensionTemplate(gameConfig, "applemusic-playlist-name-id"));
}
std::string_view Extensions::GetAppleMusicPlaylistDescriptionId(const GameConfig* gameConfig) {
  return GetString(GetExtensionTemplate(gameConfig, "applemusic-playlist-description-id"));
}

eTrackSkinBottomBGTextureUseType Extensions::GetExtension_TrackSkin_BottomBGTextureUseType(
    const GameConfig* gameConfig) {
  // A missing key gives an empty text, which is neither a name nor a number, so the default
  // applies. "BackgroundSurroundTexture" and "1" both select the second value.
  return GetExtension_Enum(
      gameConfig, "trackskin-bottombgtextureuse", eTrackSkinBottomBGTextureUseType::TrackAccuracyBottomTexture);
}
eTrackSkinPerfectLineTextureUseType Extensions::GetExtension_TrackSkin_PerfectLineTextureUseType(
    const GameConfig* gameConfig) {
  return GetExtension_Enum(
      gameConfig, "trackskin-perfectlinetextureuse", eTrackSkinPerfectLineTextureUseType::PerfectLine);
}
eTrackSkinPerfectIndentTextureUseType Extensions::GetExtension_TrackSkin_PerfectIndentTextureUseType(
    const GameConfig* gameConfig) {
  return GetExtension_Enum(
      gameConfig, "trackskin-perfectindenttextureuse", eTrackSkinPerfectIndentTextureUseType::PerfectIndent);
}

assets::EngineAsset* Extensions::GetExtension_UIScreen_PlayNextSongScreen(const GameConfig* gameConfig) {
  return GetEngineAsset(GetExtensionTemplate(gameConfig, "uiscreen-playnextsongscreen"));
}
assets::EngineAsset* Extensions::GetExtension_LoadingScreen_DeluxeAsset(const GameConfig* gameConfig) {
  return GetEngineAsset(GetExtensionTemplate(gameConfig, "loadingscreen-deluxe"));
}
assets::EngineAsset* Extensions::GetExtension_TrackSkin_FireSideAccessoryAsset(const GameConfig* gameConfig) {
  // TrackSkinExtensions asks for this asset when a skin's side accessory is Fire, and passes a
  // null on to its own caller.
  return GetEngineAsset(GetExtensionTemplate(gameConfig, "trackskin-firesideaccessory"));
}

std::optional<float> Extensions::GetExtension_TrackCreatorSettings_MinAspectRatio(const GameConfig* gameConfig) {
  return GetFloat(GetExtensionTemplate(gameConfig, "trackcreatorsettings-minaspectratio"));
}
std::string_view Extensions::GetExtension_TrackCreator_Regular(const GameConfig* gameConfig) {
  return GetString(GetExtensionTemplate(gameConfig, "trackcreator-regular"));
}
std::string_view Extensions::GetExtension_TrackCreator_Promode(const GameConfig* gameConfig) {
  return GetString(GetExtensionTemplate(gameConfig, "trackcreator-promode"));
}

}  // namespace lumaro
