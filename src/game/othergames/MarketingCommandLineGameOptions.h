#pragma once

namespace lumaro {

// Options for the start of a marketing build, such as "creator, skin".
struct MarketingCommandLineGameOptions {
  std::optional<std::string> TrackCreatorOverrideName, TrackSkinIDLabelOverride;

  static MarketingCommandLineGameOptions CreateFromString(std::string_view optionsString);
  std::string ToString() const;
};

}  // namespace lumaro
