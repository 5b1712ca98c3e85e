#pragma once

namespace lumaro {

// What a marketing build may be told at its start: "creator, skin".
struct MarketingCommandLineGameOptions {
  std::optional<std::string> TrackCreatorOverrideName, TrackSkinIDLabelOverride;

  static MarketingCommandLineGameOptions CreateFromString(std::string_view optionsString);
  std::string ToString() const;
};

}  // namespace lumaro
