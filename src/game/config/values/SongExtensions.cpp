/*
 * Chooses the colours and gradients for a song: the song's own value if it has one, else a
 * fallback. Some fallbacks come from another function here: the track glow falls back to a lighter
 * base colour, and the in-game gradient to the gradient of the screens. A null song is allowed,
 * but can get another default than a song that lacks the value.
 */
#include "game/config/values/SongExtensions.h"

#include "game/config/values/Colours.h"
#include "game/config/values/Gradients.h"
#include "model/config/common.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

namespace {
// Only a missing song or an empty text leads to the fallback. A text that cannot be read gives the
// magenta of GetColorFromHexString.
Color ColorOr(const config::SongTemplate* song, std::string config::SongTemplate::* text, Color fallback) {
  return song && !(song->*text).empty() ? GetColorFromHexString(song->*text) : fallback;
}
}  // namespace

Color SongExtensions::GetBaseColor(const config::SongTemplate* song) {
  return ColorOr(song, &config::SongTemplate::BaseColor, DefaultBaseColor);
}
Color SongExtensions::GetDarkColor(const config::SongTemplate* song) {
  return ColorOr(song, &config::SongTemplate::DarkColor, DefaultDarkColor);
}
Color SongExtensions::GetCheckpointOutlineColor(const config::SongTemplate* song) {
  return ColorOr(song, &config::SongTemplate::CheckpointOutlineColour, {});
}
Color SongExtensions::GetVFXColor(const config::SongTemplate* song) {
  return ColorOr(song, &config::SongTemplate::VFXColor, GetColorFromUint(0x2538D8FF));
}
Color SongExtensions::GetVFXAlternativeColor(const config::SongTemplate* song) {
  return ColorOr(song, &config::SongTemplate::VFXAlternativeColor, GetColorFromUint(0x5564DDFF));
}

Color SongExtensions::GetTrackIntensityGlowColor(const config::SongTemplate* song) {
  return ColorOr(
      song, &config::SongTemplate::TrackIntensityGlow, song ? GetColorFromUint(0x5390DFFF) : DefaultBaseColor);
}

Color SongExtensions::GetTrackGlowColor(const config::SongTemplate* song) {
  if (!song) return DefaultTrackGlowColor;
  // An alpha of 0 means that the song sets no glow, whatever the other channels are.
  if (Color glow = GetColorFromInt(song->TrackGlow); glow.a > 0) return glow;
  Color base = GetBaseColor(song);  // the colour halfway between the base colour and white
  return {(1 + base.r) / 2, (1 + base.g) / 2, (1 + base.b) / 2, (1 + base.a) / 2};
}

// `reverse` does not affect the two default gradients.
Gradient SongExtensions::GetColorGradient(const config::SongTemplate* song, bool reverse) {
  if (song && song->ColorGradient) return ToGradient(*song->ColorGradient, reverse);
  return {{{GetColorFromHexString("002895"), 0}, {GetColorFromHexString("2C93FF"), 1}}};
}

Gradient SongExtensions::GetColorGradientInGame(const config::SongTemplate* song, bool reverse) {
  if (song && song->ColorGradientInGame) return ToGradient(*song->ColorGradientInGame, reverse);
  if (song) return GetColorGradient(song, reverse);
  // The second key lies far past time 1, so at time 1 the blend is only about 8 percent of the way
  // to its colour: (1 - 0.103) / (10.935 - 0.103).
  return {{{GetColorFromHexString("001D6E"), 0.10293736f}, {GetColorFromHexString("0097FF"), 10.935302f}}};
}

const config::SongStreakColorTemplate* SongExtensions::GetLastStreakConfig(
    const config::SongTemplate* song, const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin) {
  // The last entry counts as the highest streak, so the content must list them in rising order.
  // The pointer leads into the content, and the caller must not delete it.
  if (skin && !skin->StreakConfig.empty()) return &skin->StreakConfig[skin->StreakConfig.size() - 1];
  if (song && !song->StreakConfig.empty()) return &song->StreakConfig[song->StreakConfig.size() - 1];
  return nullptr;
}
}  // namespace lumaro
