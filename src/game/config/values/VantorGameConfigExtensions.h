#pragma once

#include "core/text/ParseNumber.h"
#include "model/config/common.h"
#include "model/config/game.h"

namespace lumaro {

// Reads a value of an enumeration from the content: its exact name or its number.
template <class E>
std::optional<E> EnumFromContent(std::string_view text) {
  if (std::optional<E> named = EnumParse<E>(text)) return named;
  const std::optional<int> number = ParseNumber<int>(text);
  if (!number) return {};
  return static_cast<E>(*number);
}

enum class eTrackSkinBottomBGTextureUseType { TrackAccuracyBottomTexture, BackgroundSurroundTexture };
enum class eTrackSkinPerfectLineTextureUseType { PerfectLine, FireRampColor };
enum class eTrackSkinPerfectIndentTextureUseType { PerfectIndent, InteractionMatCap };

// Settings of the game's configuration that content stores as pairs of key and value. A missing key gives the default.
class VantorGameConfigExtensions final {
 public:
  using GameConfig = config::GameConfig;
  static const config::ExtensionTemplate* GetExtensionTemplate(const GameConfig* gameConfig, std::string_view key);
  static std::string_view GetString(const config::ExtensionTemplate* extension);  // empty when the extension is null
  static std::optional<float> GetFloat(const config::ExtensionTemplate* extension);
  static assets::EngineAsset* GetEngineAsset(const config::ExtensionTemplate* extension);
  template <class E> static E GetExtension_Enum(const GameConfig* gameConfig, std::string_view key, E defaultValue) {
    return EnumFromContent<E>(GetString(GetExtensionTemplate(gameConfig, key))).value_or(defaultValue);
  }

  static std::string_view GetAppleMusicPlaylistNameId(const GameConfig* gameConfig);         // the id of a text
  static std::string_view GetAppleMusicPlaylistDescriptionId(const GameConfig* gameConfig);  // the id of a text
  static eTrackSkinBottomBGTextureUseType GetExtension_TrackSkin_BottomBGTextureUseType(const GameConfig* gameConfig);
  static eTrackSkinPerfectLineTextureUseType GetExtension_TrackSkin_PerfectLineTextureUseType(
      const GameConfig* gameConfig);
  static eTrackSkinPerfectIndentTextureUseType GetExtension_TrackSkin_PerfectIndentTextureUseType(
      const GameConfig* gameConfig);
  static assets::EngineAsset* GetExtension_UIScreen_PlayNextSongScreen(const GameConfig* gameConfig);
  static assets::EngineAsset* GetExtension_LoadingScreen_DeluxeAsset(const GameConfig* gameConfig);
  static assets::EngineAsset* GetExtension_TrackSkin_FireSideAccessoryAsset(const GameConfig* gameConfig);
  static std::optional<float> GetExtension_TrackCreatorSettings_MinAspectRatio(const GameConfig* gameConfig);
  static std::string_view GetExtension_TrackCreator_Regular(const GameConfig* gameConfig);
  static std::string_view GetExtension_TrackCreator_Promode(const GameConfig* gameConfig);
};

}  // namespace lumaro
