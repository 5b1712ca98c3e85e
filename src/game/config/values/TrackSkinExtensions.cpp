/*
 * Reads and writes the optional settings that a track skin carries as a list of keyed extensions.
 * A keyed read goes through GetExtension, takes a value from one of the entry's typed lists and
 * gives a fallback when the key or the value is missing. The enumeration getters pass the stored
 * text to EnumFromContent, and the accessory then selects an asset from the game's configuration.
 * Writes go through ExtensionOf, which finds or adds the entry, so a key written repeatedly keeps
 * one entry.
 */
#include "game/config/values/TrackSkinExtensions.h"

#include "game/config/values/Colours.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "model/config/gameplay.h"

namespace lumaro {

const TrackSkinExtensions::Extension* TrackSkinExtensions::GetExtension(const TrackSkin* skin, std::string_view key) {
  if (!skin) return nullptr;
  for (const Extension& extension : skin->extensions)
    if (extension.Key == key) return &extension;
  return nullptr;
}

bool TrackSkinExtensions::GetExtensionBool(
    const TrackSkin* skin, std::string_view key, bool fallback, std::size_t index) {
  const Extension* extension = GetExtension(skin, key);
  // An index past the end also gives the fallback, and any stored number other than 0 means true.
  return extension && index < extension->boolValues.size() ? extension->boolValues[index] != 0 : fallback;
}

std::string_view TrackSkinExtensions::GetExtensionString(
    const TrackSkin* skin, std::string_view key, std::size_t index, std::string_view fallback) {
  // A found value is returned as a view into the skin's own string, so it is valid only until that
  // entry changes or goes away.
  const Extension* extension = GetExtension(skin, key);
  return extension && index < extension->stringValues.size()
             ? std::string_view(extension->stringValues[index])
             : fallback;
}

std::vector<Color> TrackSkinExtensions::GetExtensionColors(
    const TrackSkin* skin, std::string_view key, std::vector<Color> fallback) {
  const Extension* extension = GetExtension(skin, key);
  // An empty list counts as missing: a key that only SetExtensionBool has written gives the
  // fallback.
  if (!extension || extension->colorValues.empty()) return fallback;
  std::vector<Color> colors;
  for (int packed : extension->colorValues) colors.push_back(GetColorFromInt(packed));
  return colors;
}

eTrackSkinSideAccessory TrackSkinExtensions::GetTrackSkinSideAccessory(const TrackSkin* skin) {
  // "Fire" and "2" both give Fire, while "fire" matches no name and is no number, so it gives
  // None.
  return EnumFromContent<eTrackSkinSideAccessory>(GetExtensionString(skin, TRACK_SIDE_ACCESSORY_EXTENSION_KEY))
      .value_or(eTrackSkinSideAccessory::None);
}

eTrackSkinPerfectTextType TrackSkinExtensions::GetPerfectTextType(const TrackSkin* skin) {
  return EnumFromContent<eTrackSkinPerfectTextType>(GetExtensionString(skin, PERFECT_TEXT_TYPE_EXTENSION_KEY))
      .value_or(eTrackSkinPerfectTextType::None);
}

eTrackSkinBackgroundType TrackSkinExtensions::GetBackgroundType(const TrackSkin* skin) {
  return EnumFromContent<eTrackSkinBackgroundType>(GetExtensionString(skin, BACKGROUND_TYPE_EXTENSION_KEY))
      .value_or(eTrackSkinBackgroundType::Texture);
}

assets::EngineAsset* TrackSkinExtensions::GetTrackSkinSideAccessoryAsset(
    const TrackSkin* skin, const config::GameConfig& gameConfig) {
  switch (GetTrackSkinSideAccessory(skin)) {
    case eTrackSkinSideAccessory::Fire:
      return VantorGameConfigExtensions::GetExtension_TrackSkin_FireSideAccessoryAsset(&gameConfig);
    case eTrackSkinSideAccessory::TrackEQ:
      return gameConfig.GameModeTemplates ? gameConfig.GameModeTemplates->TrackEqualizer() : nullptr;
    case eTrackSkinSideAccessory::None: break;
  }
  return nullptr;
}

Vec3 TrackSkinExtensions::TopCircleScale(const TrackSkin* skin) {
  // A scale of 0 counts as not set and becomes 1, for each axis by itself: 0 and 2 give (1, 2, 1).
  auto scale = [](float value) { return value == 0 ? 1 : value; };
  return skin ? Vec3{scale(skin->topCircleScaleX), scale(skin->topCircleScaleY), 1} : Vec3{1, 1, 1};
}

static TrackSkinExtensions::Extension& ExtensionOf(TrackSkinExtensions::TrackSkin& skin, std::string_view key) {
  if (auto* present = TrackSkinExtensions::GetExtension(&skin, key))
    return const_cast<TrackSkinExtensions::Extension&>(*present);
  auto added = New<TrackSkinExtensions::Extension>(skin.Root());
  added->Key = key;
  skin.extensions.Add(added);
  return *added;
}

void TrackSkinExtensions::SetExtensionBool(TrackSkin& skin, std::string_view key, bool value) {
  ExtensionOf(skin, key).boolValues = {value};
}
void TrackSkinExtensions::SetExtensionString(TrackSkin& skin, std::string_view key, std::string_view value) {
  ExtensionOf(skin, key).stringValues = {std::string(value)};
}

void TrackSkinExtensions::SetExtensionColors(TrackSkin& skin, std::string_view key, std::span<const Color> colors) {
  // The other value lists of the entry stay as they are, so one key can hold a flag and colours
  // together. An empty span leaves an empty list, which GetExtensionColors reads as missing.
  std::vector<std::int32_t>& packed = ExtensionOf(skin, key).colorValues;
  packed.clear();
  for (Color color : colors) packed.push_back(ColourUtils::ToInt(color));
}

}  // namespace lumaro
